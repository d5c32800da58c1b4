import { open } from '@/platform/router'
import { createIMGroup } from './api/orderChat'
import * as api from './api/orders'
import { callCustomer, callRider } from './calls'
import { moveOrder } from './moveOrder'
import { sendPickUpNotice } from './pickUpNotice'
import type { Button } from './records/orderButtons'
import type { OrderInfo } from './records/orderInfo'
import { openPlatformOrders, orderFromPlatform } from './wholesale'

/** Something that is done with an order. Its texts are catalogue keys, or stand there as they are. */
export interface Step {
  /** What the user confirms first. */
  question?: string
  /** What the button of the question says. */
  confirmText?: string
  run: (order: OrderInfo) => unknown
  /** Said once the order has changed. Without it nothing has. */
  doneText?: string
  doneIcon?: 'success'
  /** What follows when the list is on its way to show the change. */
  followUp?: Step
}

/** What a button does. */
export interface Action extends Step {
  label: string
  icon?: string
}

const done = 'shopTools.successfully'

export const orderActions: Record<Button, Action> = {
  cancel: {
    label: 'public.cancel',
    question: 'orderList.isDelOrder',
    confirmText: 'orderList.cancelOrder',
    run: (order) => moveOrder(order, api.orderCancel, 'cancelled'),
    doneText: done,
    doneIcon: 'success',
  },
  accept: {
    label: 'orderList.receiving2',
    run: (order) => moveOrder(order, api.acceptOrder, 'accepted'),
    doneText: done,
    followUp: {
      run: ({ id, userId }) => void createIMGroup({ userId, orderId: id }).catch(() => undefined),
    },
  },
  decline: {
    label: 'orderList.Rejection',
    run: (order) => moveOrder(order, api.cancelOrder, 'cancelled'),
    doneText: done,
  },
  mealReady: {
    label: 'orderList.Escape',
    run: (order) => moveOrder(order, api.outMeal, 'mealReady'),
    doneText: done,
  },
  handOver: {
    label: 'orderList.take',
    question: 'orderList.isPickUp',
    confirmText: 'orderList.take',
    run: (order) => moveOrder(order, api.takeGoods, 'handedOver'),
    doneText: done,
  },
  prepare: {
    label: 'orderList.distribution',
    run: (order) => moveOrder(order, api.prepareGoods, 'packed'),
    doneText: done,
  },
  notify: {
    label: 'orderList.distributionNotice',
    run: ({ id, saleShopPhone, userPhone }) => sendPickUpNotice(id, saleShopPhone || userPhone),
    doneText: done,
  },
  pack: {
    label: '配货完成',
    run: (order) => moveOrder(order, () => api.readyCompleted(order), 'packed'),
    doneText: done,
    followUp: { run: ({ id, userPhone }) => sendPickUpNotice(id, userPhone), doneText: done },
  },
  sendToPoint: {
    label: 'orderList.deliver',
    run: (order) => moveOrder(order, () => api.orderDelivery(order), 'shipped'),
    doneText: done,
  },
  writeOff: {
    label: '手动核销',
    run: (order) => moveOrder(order, () => api.orderFinish(order), 'handedOver'),
    doneText: done,
  },
  ship: {
    label: 'orderList.deliver',
    run: ({ id }) => open('adminPackage/pages/mall/order/logisticsForm', { id }),
  },
  track: {
    label: '查看物流',
    run: ({ id, orderNo }) => open('adminPackage/pages/mall/order/logistics', { id, orderNo }),
  },
  orderFromPlatform: { label: '平台发货', run: orderFromPlatform },
  platformOrders: { label: '查询平台进度', run: openPlatformOrders },
  chat: {
    label: '订单群聊',
    icon: 'i-chat',
    run: async ({ id, userId }) => {
      // Back ends may refuse to open one that is there.
      await createIMGroup({ userId, orderId: id }).catch(() => undefined)
      open('timPackage/pages/TUI-Chat/chat', { conversationID: `GROUP${id}` })
    },
  },
  callCustomer: { label: '联系顾客', run: callCustomer },
  callRider: { label: '联系骑手', run: callRider },
  detail: {
    label: 'bargainuser.detailsQuery',
    run: ({ id }) => open('adminPackage/pages/mall/order/detail', { id }),
  },
}
