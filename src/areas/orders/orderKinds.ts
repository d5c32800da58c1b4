import type { Page } from '@/api/reply'
import { is } from '@/common/codes'
import { inChinese, translateIfKey } from '@/locales'
import { open } from '@/platform/router'
import * as api from './api/orders'
import type { OrderFilter } from './api/orders'
import { changeOrderStatus } from './changeOrderStatus'
import { orderActions } from './orderActions'
import type { OrderAction } from './orderActions'
import {
  consultationButtons,
  goodsButtons,
  groupButtons,
  groupMealButtons,
  serviceButtons,
} from './records/orderButtons'
import type { OrderButton, OrderButtonRules, Staff } from './records/orderButtons'
import * as tabs from './records/orderTabs'
import type { OrderTab } from './records/orderTabs'

/** What tells the list of one kind of orders from the others. */
export interface OrderKind {
  title: string
  tabs: readonly OrderTab[]
  load: (query: OrderFilter & Page) => ReturnType<typeof api.getPage>
  /** What the list is asked for, in the order in which it is sent. */
  filter: (search: Pick<OrderFilter, 'orderNo' | 'status'>, shopId?: string) => OrderFilter
  /** Agents see the orders of all their shops. */
  agentsSeeAll?: boolean
  /** The keyboard's search key does not search. */
  searchesOnlyByButton?: boolean
  buttons: OrderButtonRules
  actions: Record<OrderButton, OrderAction>
  /** Said when a price has been changed. */
  priceDoneText: string
  /** How it puts its texts, which are keys or stand as they are. */
  say: (text: string) => string
  /** Goods show what they cost, all others what was paid for them. */
  layout: 'goods' | 'paid' | 'consultation'
}

const descs = 'create_time'
const successText = 'shopTools.successfully'

const goods: OrderKind = {
  title: 'orderList.title',
  tabs: tabs.goodsTabs,
  load: api.getPage,
  filter: (search, shopId) => ({ descs, ...search, orderType: 1, shopId }),
  agentsSeeAll: true,
  buttons: goodsButtons,
  actions: orderActions,
  priceDoneText: successText,
  say: translateIfKey,
  layout: 'goods',
}

const acceptFirst: OrderKind = {
  ...goods,
  tabs: tabs.acceptFirstTabs,
  load: api.gettvxPage,
  agentsSeeAll: false,
}

/** By the tenant of whoever works on them. */
export const goodsOrders: Record<Staff['tenant'], OrderKind> = {
  other: goods,
  acceptFirst,
  catering: {
    ...acceptFirst,
    actions: {
      ...orderActions,
      cancel: {
        ...orderActions.cancel,
        run: (order) => changeOrderStatus(order, api.foodOrderCancel, 'cancelled'),
      },
    },
  },
}

/** Meals that are booked ahead, for many. */
export const groupMealOrders: OrderKind = {
  ...goodsOrders.catering,
  title: '团餐订单',
  filter: (search, shopId) => ({ descs, ...search, shopId, orderTag: 31 }),
  buttons: groupMealButtons,
}

export const serviceOrders: OrderKind = {
  ...goods,
  title: 'orderList.serviceOrder',
  tabs: tabs.serviceTabs,
  filter: (search, shopId) => ({ descs, orderType: 2, ...search, shopId }),
  buttons: serviceButtons,
  actions: {
    ...orderActions,
    cancel: { ...orderActions.cancel, question: '是否确认取消此订单？', doneText: '删除成功' },
    handOver: {
      ...orderActions.handOver,
      question: '是否确认提货此订单？',
      doneText: '提货成功',
      doneIcon: 'success',
    },
  },
  priceDoneText: '修改成功',
  layout: 'paid',
}

export const comboOrders: OrderKind = {
  ...serviceOrders,
  title: 'orderList.comboOrder',
  filter: (search, shopId) => ({ descs, orderType: 5, ...search, shopId }),
}

export const equityOrders: OrderKind = {
  ...serviceOrders,
  title: 'orderList.EquityOrder',
  tabs: tabs.equityTabs,
  filter: (search, shopId) => ({ descs, orderType: 4, ...search, shopId }),
}

/** The same orders, for whoever answers the customers' questions: Chinese in every language. */
export const consultationOrders: OrderKind = {
  ...equityOrders,
  tabs: tabs.consultationTabs,
  buttons: consultationButtons,
  actions: {
    ...serviceOrders.actions,
    detail: {
      ...orderActions.detail,
      run: (order) =>
        open('adminPackage/pages/mall/equityOrderList/orderconsultdatail', { id: order.id }, order),
    },
  },
  say: inChinese,
  layout: 'consultation',
}

export const groupOrders: OrderKind = {
  ...goods,
  title: '团购订单',
  tabs: tabs.groupTabs,
  load: api.getTuanPage,
  // Of finished orders it lists those that nobody has reviewed, under either name.
  filter: (search, shopId) => ({
    descs,
    ...search,
    orderType: 1,
    shopId,
    appraisesStatus: is(search.status, 3) ? 0 : undefined,
  }),
  agentsSeeAll: false,
  searchesOnlyByButton: true,
  buttons: groupButtons,
  actions: {
    ...orderActions,
    handOver: {
      ...orderActions.handOver,
      run: (order) => changeOrderStatus(order, () => api.tuanTakeGoods(order), 'handedOver'),
      doneIcon: 'success',
    },
  },
  layout: 'paid',
}
