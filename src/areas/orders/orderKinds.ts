import type { Page } from '@/api/reply'
import { is } from '@/common/codes'
import { inChinese, label } from '@/locales'
import { open } from '@/platform/router'
import * as api from './api/orders'
import type { OrderFilter } from './api/orders'
import { moveOrder } from './moveOrder'
import { orderActions } from './orderActions'
import type { Action } from './orderActions'
import {
  consultedButtons,
  goodsButtons,
  groupButtons,
  groupMealButtons,
  serviceButtons,
} from './records/orderButtons'
import type { Button, Buttons, Staff } from './records/orderButtons'
import * as tabs from './records/orderTabs'
import type { Tab } from './records/orderTabs'

/** What tells the list of one kind of orders from the others. */
export interface OrderKind {
  title: string
  tabs: readonly Tab[]
  load: (query: OrderFilter & Page) => ReturnType<typeof api.getPage>
  /** What the list is asked for, in the order in which it is sent. */
  filter: (typed: Pick<OrderFilter, 'orderNo' | 'status'>, shopId?: string) => OrderFilter
  /** Agents see the orders of all their shops. */
  agentsSeeAll?: boolean
  /** The keyboard's search key does not search. */
  searchesByButton?: boolean
  buttons: Buttons
  actions: Record<Button, Action>
  /** Said when a price has been changed. */
  priceDone: string
  /** How it puts its texts, which are keys or stand as they are. */
  say: (text: string) => string
  /** Goods show what they cost, all others what was paid for them. */
  look: 'goods' | 'paid' | 'consulted'
}

const descs = 'create_time'
const done = 'shopTools.successfully'

const goods: OrderKind = {
  title: 'orderList.title',
  tabs: tabs.goodsTabs,
  load: api.getPage,
  filter: (typed, shopId) => ({ descs, ...typed, orderType: 1, shopId }),
  agentsSeeAll: true,
  buttons: goodsButtons,
  actions: orderActions,
  priceDone: done,
  say: label,
  look: 'goods',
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
        run: (order) => moveOrder(order, api.foodOrderCancel, 'cancelled'),
      },
    },
  },
}

/** Meals that are booked ahead, for many. */
export const groupMealOrders: OrderKind = {
  ...goodsOrders.catering,
  title: '团餐订单',
  filter: (typed, shopId) => ({ descs, ...typed, shopId, orderTag: 31 }),
  buttons: groupMealButtons,
}

export const serviceOrders: OrderKind = {
  ...goods,
  title: 'orderList.serviceOrder',
  tabs: tabs.serviceTabs,
  filter: (typed, shopId) => ({ descs, orderType: 2, ...typed, shopId }),
  buttons: serviceButtons,
  actions: {
    ...orderActions,
    cancel: { ...orderActions.cancel, question: '是否确认取消此订单？', done: '删除成功' },
    handOver: {
      ...orderActions.handOver,
      question: '是否确认提货此订单？',
      done: '提货成功',
      doneIcon: 'success',
    },
  },
  priceDone: '修改成功',
  look: 'paid',
}

export const comboOrders: OrderKind = {
  ...serviceOrders,
  title: 'orderList.comboOrder',
  filter: (typed, shopId) => ({ descs, orderType: 5, ...typed, shopId }),
}

export const equityOrders: OrderKind = {
  ...serviceOrders,
  title: 'orderList.EquityOrder',
  tabs: tabs.equityTabs,
  filter: (typed, shopId) => ({ descs, orderType: 4, ...typed, shopId }),
}

/** The same orders, for whoever answers the customers' questions: Chinese in every language. */
export const consultedOrders: OrderKind = {
  ...equityOrders,
  tabs: tabs.consultedTabs,
  buttons: consultedButtons,
  actions: {
    ...serviceOrders.actions,
    detail: {
      ...orderActions.detail,
      run: (order) =>
        open('adminPackage/pages/mall/equityOrderList/orderconsultdatail', { id: order.id }, order),
    },
  },
  say: inChinese,
  look: 'consulted',
}

export const groupOrders: OrderKind = {
  ...goods,
  title: '团购订单',
  tabs: tabs.groupTabs,
  load: api.getTuanPage,
  // Of finished orders it lists those that nobody has reviewed, under either name.
  filter: (typed, shopId) => ({
    descs,
    ...typed,
    orderType: 1,
    shopId,
    appraisesStatus: is(typed.status, 3) ? 0 : undefined,
  }),
  agentsSeeAll: false,
  searchesByButton: true,
  buttons: groupButtons,
  actions: {
    ...orderActions,
    handOver: {
      ...orderActions.handOver,
      run: (order) => moveOrder(order, () => api.tuanTakeGoods(order), 'fetched'),
      doneIcon: 'success',
    },
  },
  look: 'paid',
}
