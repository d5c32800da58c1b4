import { shownShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'

/** One shop's id, an agent's ids joined by commas, or "-1" for all shops. */
interface Scope {
  shopId: string
}

/** Days as in "2026-12-23", both included. */
export interface Days {
  startTime: string
  endTime: string
}

/** The figures of the data board. */
export interface OperateDashboard {
  dayIncome: number
  goodsIncome: number
  serviceIncome: number
  cardIncome: number
  rechargeIncome: number
  cashierIncome: number
  memberIncome: number
  otherIncome: number
  refundAmount: number
  goodsCardPayIncome: number
  serviceCardPayIncome: number
  cashierCardPayIncome: number
  payOrderCount: number
  spuOrderCount: number
  serviceOrderCount: number
  buyCardOrderCount: number
  chargeOrderCount: number
  cashierOrderCount: number
  otherOrderCount: number
  refundOrderCount: number
  visitorCount: number
  memberCount: number
  dealCount: number
  newDealCount: number
  customerPrice: number
  cardMemberCount: number
  newMemberCount: number
  newMemberCountRadio: number
}

/** `type` 2 is today so far. */
export type BoardPeriod =
  { statDay: string } | { statMonth: string } | { beginDay: string; endDay: string } | { type: 2 }

/** The figures of a period, then those of the one before it. */
export const getBoardToOperations = (
  data: Scope & BoardPeriod,
): Promise<ReplyEnvelope<Partial<OperateDashboard>[]>> =>
  restRequest({
    url: '/mall/operatedashboard/',
    data,
  })

/** Turnover ("pay") and income ("settlement") of a shop, this month's and in all. */
export interface TurnoverAndIncome {
  monthPayAmount?: number
  monthSettlementTotalAmount?: number
  monthDayAvgPayAmount?: number
  monthAvgSettlementAmount?: number
  totalPayAmount?: number
  totalSettlementAmount?: number
  /** Still to be settled. */
  featureSettlementAmount?: number
}

export const getOrderInfostatics = (shopId: string): Promise<ReplyEnvelope<TurnoverAndIncome>> =>
  restRequest({ url: path`/mall/orderInfo/statics/${shopId}` })

/** A row for each day of a month, which is given as in "2026-12". */
export const orderInfoStaticsDettail = (
  shopId: string,
  data: { month: string },
): Promise<ReplyEnvelope<PagedReply<{ monthDay: string; totalAmount?: number }>>> =>
  restRequest({
    url: path`/mall/orderInfo/statics/detail/${shopId}`,
    data,
  })

/** A shop's target for a month. What a type stands for differs from page to page, so the name goes along. */
export interface BusinessObjective {
  objectiveType: '1' | '2' | '3' | '4'
  objectiveName: string
  targetValue: string | number
  achievedValue?: number
}

export const getBusinessObjectivesDashboard = (data: Scope): Promise<ReplyEnvelope<BusinessObjective[]>> =>
  restRequest({ url: '/mall/businessObjectivesDashboard/monthData', data })

export const putBusinessObjectivesDashboard = (data: (BusinessObjective & Scope)[]) =>
  restRequest({ url: '/mall/businessObjectivesDashboard/setTarget', method: 'PUT', data })

/** How a target was reached month by month. */
export const getStatisticsChart = (
  data: Scope & { type: string },
): Promise<ReplyEnvelope<{ statMonth: string; targetValue?: number; achievedValue?: number }[]>> =>
  restRequest({
    url: '/mall/businessObjectivesDashboard/statisticsChart',
    data,
  })

/** What a member of the staff is to take in this month. Fields that the app doesn't know go back as they came. */
export interface ShopUserTarget {
  nickName?: string
  payOrderAmount?: number | string
  payCardAmount?: number | string
}

export const getShopUserTarget = (shopId: string): Promise<ReplyEnvelope<ShopUserTarget[]>> =>
  restRequest({ url: path`/mall/shopUserTarget/shop/user/${shopId}` })

export const setShopUserTarget = (data: ShopUserTarget[]) =>
  restRequest({ url: '/mall/shopUserTarget', method: 'POST', data })

/** Staff by what they have brought in: 1 turnover, 14 everything, 13 used-up cards, 3 appointments. */
export const getShopUserPerformance = (
  data: Scope &
    Page & {
      type: 1 | 3 | 13 | 14
      weekDay: ''
      /** Today so far. */
      filterDataType?: 2
    },
): Promise<ReplyEnvelope<PagedReply<{ nickName?: string; value?: number }>>> =>
  restRequest({
    url: '/mall/shopUserPerformanceStat/page',
    data,
  })

export interface SpuAnalysis {
  spuId: string
  spuName: string
  saleCount?: number
  /** What they were sold for in all. */
  salePrice?: number
}

/** Goods (`goodsType` 1) or services (2) by what was sold. `type` 2 is today so far. */
export const getSpuAnalysis = (
  data: Scope & Page & (Days | { type: 2 }) & { goodsType?: '1' | 2; orderBy: 'saleCount' | 'price' },
): Promise<ReplyEnvelope<PagedReply<SpuAnalysis>>> => restRequest({ url: '/mall/goodsspu/spuAnalysis', data })

/** How many goods are on sale, were ever sold, and were sold this month. */
export const getSpuAnalysisTotal = (
  data: Scope & { type?: 2 },
): Promise<ReplyEnvelope<{ countTotal?: number; saleTotal?: number; monthSaleTotal?: number }>> =>
  restRequest({
    url: '/mall/goodsspu/spuAnalysisTotal',
    data,
  })

/** From the visit to the order to the payment. Rates are per cent. */
export interface TransactionKpi {
  visitorUserCount: number
  visitorCount: number
  createOrderUserCount: number
  createOrderCount: number
  createOrderAmount: number
  payUserCount: number
  payOrderCount: number
  payOrderAmount: number
  customerPrice: number
  /** Visitors who ordered. */
  voConversionRate: number
  /** Of those who ordered, who paid. */
  opConversionRate: number
  /** Visitors who paid. */
  vpConversionRate: number
}

export const transactionAnalysisKpi = (data: Scope & Days): Promise<ReplyEnvelope<Partial<TransactionKpi>>> =>
  restRequest({ url: '/mall/transaction/analysis/kpi', data })

export interface CustomerGroup {
  name: string
  purchaseCount: number
  purchaseAmount: number
  purchaseCustomerPrice: number
}

export const getAnalysisConstitute = (data: Scope & Days): Promise<ReplyEnvelope<CustomerGroup[]>> =>
  restRequest({ url: '/mall/transaction/analysis/constitute', data })

/** Orders by the size of their amounts; `scale` is a band's share in per cent. */
export const getOrderAmountDistribution = (
  data: Scope & Days,
): Promise<ReplyEnvelope<{ name: string; amount: number; scale: number }[]>> =>
  restRequest({
    url: '/mall/transaction/analysis/orderAmount/distribution',
    data,
  })

export interface ProvinceFigures {
  areaProvince: string
  paymentPrise: number
  orderCount: number
  customerPrice: number
}

export const getTransactionDistribution = (
  data: Scope & Days & Page,
): Promise<ReplyEnvelope<ProvinceFigures[]>> =>
  restRequest({ url: '/mall/transaction/analysis/geo/distribution', data })

/** Orders of the user's own micro-shop in a month. */
interface MicroShopSales {
  amount?: number
  count?: number
}

export const getMicroOFMonth = (data: { month: string }): Promise<ReplyEnvelope<MicroShopSales>> =>
  restRequest({
    url: '/mall/orderinfo/micro/stat',
    data,
    shop: shownShopId,
  })

export interface MicroShopOrder {
  order_id: string
  headimgUrl?: string
  nickName?: string
  paymentPrice?: number
  orderNo: string
  /** Of the goods. */
  name?: string
  createTime: string
  statusDesc?: string
}

export const getOrderinfoForMonth = (
  data: Page & { month: string },
): Promise<ReplyEnvelope<PagedReply<MicroShopOrder>>> =>
  restRequest({ url: '/mall/orderinfo/micro/page', data, shop: shownShopId })

/** 1 stored value, 2 a period, 3 a number of uses. */
export type CardKind = 1 | 2 | 3

/** How much of the current shop's cards is used up: amounts for stored value, else numbers of uses. */
export const getCardRate = (data: {
  type: 1 | 3
}): Promise<
  ReplyEnvelope<{ rate?: number; remainingAmount?: number; consumedAmount?: number; totalAmount?: number }>
> =>
  restRequest({
    url: '/mall/card/rate/stat',
    data,
    shop: shownShopId,
  })

/** What was used up of cards, in this shop ("self") and in others ("cross"). */
export interface CardConsumption {
  totalAmount?: number
  totalCount?: number
  selfAmount?: number
  selfCount?: number
  crossAmount?: number
  crossCount?: number
}

export const getCardTime = (
  data: { yesterday: '1' } | { yesterday: '0'; startDate: string; endDate: string },
): Promise<ReplyEnvelope<CardConsumption>> =>
  restRequest({ url: '/mall/card/time/stat', data, shop: shownShopId })

/** The cards that sell best, by number or by amount. */
export const getCardSale = (data: {
  sortColumn: 'num' | 'amount'
  type: CardKind
}): Promise<ReplyEnvelope<{ name: string; type: CardKind; amount?: number; num: number }[]>> =>
  restRequest({
    url: '/mall/card/sale/stat',
    data,
    shop: shownShopId,
  })
