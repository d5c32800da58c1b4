/*
 * Maps each order button to its label, its texts and the step behind it. Steps that move an order
 * to another status go through `changeOrderStatus`, which gets the request and the name of the
 * status to look for in the reloaded order if the response is lost. That name therefore has to
 * match what the request does. `orderKinds.ts` spreads this table and replaces single entries, so
 * a change here also reaches those lists.
 */
import { open } from '@/platform/router'
import { createIMGroup } from './api/orderChat'
import * as api from './api/orders'
import { callCustomer, callRider } from './calls'
import { changeOrderStatus } from './changeOrderStatus'
import { sendPickUpNotice } from './pickUpNotice'
import type { OrderButton } from './records/orderButtons'
import type { OrderInfo } from './records/orderInfo'
import { openPlatformOrders, openPlatformOrderForm } from './wholesale'

/** Action that the user can run on an order. All texts can be translation keys. */
export interface OrderActionStep {
  /** Question that the user has to confirm first. */
  question?: string
  confirmText?: string
  run: (order: OrderInfo) => unknown
  /** Message after the order has changed. Missing for actions that don't change the order, e.g. opening a page. */
  doneText?: string
  doneIcon?: 'success'
  /** Action that runs after this one has succeeded. */
  followUp?: OrderActionStep
}

export interface OrderAction extends OrderActionStep {
  label: string
  icon?: string
}

const successText = 'shopTools.successfully'

/**
 * The `Record` type makes a button without an entry a compile error.
 */
export const orderActions: Record<OrderButton, OrderAction> = {
  cancel: {
    label: 'public.cancel',
    question: 'orderList.isDelOrder',
    confirmText: 'orderList.cancelOrder',
    // `changeOrderStatus` calls the request with the order's id. An order with `isPay` 0 is loaded
    // first, and a payment made in the meantime stops the cancellation with an error.
    run: (order) => changeOrderStatus(order, api.orderCancel, 'cancelled'),
    doneText: successText,
    doneIcon: 'success',
  },
  accept: {
    label: 'orderList.receiving2',
    run: (order) => changeOrderStatus(order, api.acceptOrder, 'accepted'),
    doneText: successText,
    followUp: {
      // `void` and `catch` keep the chat group apart from the acceptance: nothing waits for it,
      // and a failure stays silent.
      run: ({ id, userId }) => void createIMGroup({ userId, orderId: id }).catch(() => undefined),
    },
  },
  decline: {
    label: 'orderList.Rejection',
    question: 'orderList.isRejection',
    confirmText: 'orderList.Rejection',
    // Uses another request than `cancel` but the same target status, so the check for a late
    // payment applies here too.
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
    // After a lost response, status 1 or 2 counts as packed, so an order that has already been
    // shipped passes as well.
    run: (order) => changeOrderStatus(order, api.prepareGoods, 'packed'),
    doneText: successText,
  },
  notify: {
    label: 'orderList.distributionNotice',
    // `||` also skips an empty `saleShopPhone`, which `??` would keep.
    run: ({ id, saleShopPhone, userPhone }) => sendPickUpNotice(id, saleShopPhone || userPhone),
    doneText: successText,
  },
  pack: {
    label: '配货完成',
    // The request takes the whole order, so the arrow function ignores the id that
    // `changeOrderStatus` passes.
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
      // The chat may already exist, so errors are ignored.
      await createIMGroup({ userId, orderId: id }).catch(() => undefined)
      // The conversation id is built from the order id, e.g. `GROUP42` for order 42, so the page
      // opens without the result of `createIMGroup`.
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
