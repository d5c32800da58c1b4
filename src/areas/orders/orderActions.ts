import { open } from '@/platform/router'
import { createIMGroup } from './api/orderChat'
import * as api from './api/orders'
import { callCustomer, callRider } from './calls'
import { changeOrderStatus } from './changeOrderStatus'
import { sendPickUpNotice } from './pickUpNotice'
import type { OrderButton } from './records/orderButtons'
import type { OrderInfo } from './records/orderInfo'
import { openPlatformOrders, openPlatformOrderForm } from './wholesale'

/** Something that is done with an order. Its texts are catalogue keys, or stand there as they are. */
export interface OrderActionStep {
  /** What the user confirms first. */
  question?: string
  /** What the button of the question says. */
  confirmText?: string
  run: (order: OrderInfo) => unknown
  /** Said once the order has changed. Without it nothing has. */
  doneText?: string
  doneIcon?: 'success'
  /** What follows when the list is on its way to show the change. */
  followUp?: OrderActionStep
}

/** What a button does. */
export interface OrderAction extends OrderActionStep {
  label: string
  icon?: string
}

const successText = 'shopTools.successfully'

export const orderActions: Record<OrderButton, OrderAction> = {
  cancel: {
    label: 'public.cancel',
    question: 'orderList.isDelOrder',
    confirmText: 'orderList.cancelOrder',
    run: (order) => changeOrderStatus(order, api.orderCancel, 'cancelled'),
    doneText: successText,
    doneIcon: 'success',
  },
  accept: {
    label: 'orderList.receiving2',
    run: (order) => changeOrderStatus(order, api.acceptOrder, 'accepted'),
    doneText: successText,
    followUp: {
      run: ({ id, userId }) => void createIMGroup({ userId, orderId: id }).catch(() => undefined),
    },
  },
  decline: {
    label: 'orderList.Rejection',
    run: (order) => changeOrderStatus(order, api.cancelOrder, 'cancelled'),
    doneText: successText,
  },
  mealReady: {
    label: 'orderList.Escape',
    run: (order) => changeOrderStatus(order, api.outMeal, 'mealReady'),
    doneText: successText,
  },
  handOver: {
    label: 'orderList.take',
    question: 'orderList.isPickUp',
    confirmText: 'orderList.take',
    run: (order) => changeOrderStatus(order, api.takeGoods, 'handedOver'),
    doneText: successText,
  },
  prepare: {
    label: 'orderList.distribution',
    run: (order) => changeOrderStatus(order, api.prepareGoods, 'packed'),
    doneText: successText,
  },
  notify: {
    label: 'orderList.distributionNotice',
    run: ({ id, saleShopPhone, userPhone }) => sendPickUpNotice(id, saleShopPhone || userPhone),
    doneText: successText,
  },
  pack: {
    label: '配货完成',
    run: (order) => changeOrderStatus(order, () => api.readyCompleted(order), 'packed'),
    doneText: successText,
    followUp: { run: ({ id, userPhone }) => sendPickUpNotice(id, userPhone), doneText: successText },
  },
  sendToPoint: {
    label: 'orderList.deliver',
    run: (order) => changeOrderStatus(order, () => api.orderDelivery(order), 'shipped'),
    doneText: successText,
  },
  writeOff: {
    label: '手动核销',
    run: (order) => changeOrderStatus(order, () => api.orderFinish(order), 'handedOver'),
    doneText: successText,
  },
  ship: {
    label: 'orderList.deliver',
    run: ({ id }) => open('adminPackage/pages/mall/order/logisticsForm', { id }),
  },
  track: {
    label: '查看物流',
    run: ({ id, orderNo }) => open('adminPackage/pages/mall/order/logistics', { id, orderNo }),
  },
  orderFromPlatform: { label: '平台发货', run: openPlatformOrderForm },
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
