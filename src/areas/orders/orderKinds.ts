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

/** Settings of the list for one type of orders. */
export interface OrderKind {
  title: string
  tabs: readonly OrderTab[]
  load: (query: OrderFilter & Page) => ReturnType<typeof api.getPage>
  filter: (search: Pick<OrderFilter, 'orderNo' | 'status'>, shopId?: string) => OrderFilter
  /** Whether an agent, who manages several shops, sees the orders of all these shops. */
  agentsSeeAll?: boolean
  /** If true, only the search button starts a search. The search key of the keyboard doesn't. */
  searchesOnlyByButton?: boolean
  buttons: OrderButtonRules
  actions: Record<OrderButton, OrderAction>
  priceDoneText: string
  /** Translates a text if it is a translation key. */
  say: (text: string) => string
  /** Layout of the rows. "goods": with the price of the goods, all others: with the paid amount */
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

/** Settings of the list for goods orders, by the type of the user's tenant. */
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

/** Settings of the order list for employees who answer customers' questions. */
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
  // Of the completed orders (status 3), only those without a review are requested.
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
