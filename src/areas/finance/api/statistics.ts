import { shownShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'

/** Shops whose data is requested: the id of a shop, several ids joined by commas, or "-1" for all shops. */
interface Scope {
  shopId: string
}

/** First and last day of a period, written as in "2026-12-23". Both days are included. */
export interface Days {
  startTime: string
  endTime: string
}

/** Sales data of a shop, shown on the data board. */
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

/** Period of the data board. `type: 2` means today. */
export type BoardPeriod =
  { statDay: string } | { statMonth: string } | { beginDay: string; endDay: string } | { type: 2 }

/** Loads the sales data of a period and of the previous period, in this order. */
export const getBoardToOperations = (
  data: Scope & BoardPeriod,
): Promise<ReplyEnvelope<Partial<OperateDashboard>[]>> =>
  restRequest({
    url: '/mall/operatedashboard/',
    data,
  })

/** Turnover ("pay") and income ("settlement") of a shop, for this month and in total. */
export interface TurnoverAndIncome {
  monthPayAmount?: number
  monthSettlementTotalAmount?: number
  monthDayAvgPayAmount?: number
  monthAvgSettlementAmount?: number
  totalPayAmount?: number
  totalSettlementAmount?: number
  /** Amount that the platform still has to pay to the shop. */
  featureSettlementAmount?: number
}

export const getOrderInfostatics = (shopId: string): Promise<ReplyEnvelope<TurnoverAndIncome>> =>
  restRequest({ url: path`/mall/orderInfo/statics/${shopId}` })

/** Loads the turnover for each day of a month, which is written as in "2026-12". */
export const orderInfoStaticsDettail = (
  shopId: string,
  data: { month: string },
): Promise<ReplyEnvelope<PagedReply<{ monthDay: string; totalAmount?: number }>>> =>
  restRequest({
    url: path`/mall/orderInfo/statics/detail/${shopId}`,
    data,
  })

/** Monthly target of a shop. Pages use different codes in `objectiveType`, so the target's name is sent, too. */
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

/** Loads the history of a monthly target: the target and the achieved value for each month. `type` is the type of the target. */
export const getStatisticsChart = (
  data: Scope & { type: string },
): Promise<ReplyEnvelope<{ statMonth: string; targetValue?: number; achievedValue?: number }[]>> =>
  restRequest({
    url: '/mall/businessObjectivesDashboard/statisticsChart',
    data,
  })

/** Monthly targets of a staff member. The record has further fields, which are sent back unchanged. */
export interface ShopUserTarget {
  nickName?: string
  payOrderAmount?: number | string
  payCardAmount?: number | string
}

export const getShopUserTarget = (shopId: string): Promise<ReplyEnvelope<ShopUserTarget[]>> =>
  restRequest({ url: path`/mall/shopUserTarget/shop/user/${shopId}` })

export const setShopUserTarget = (data: ShopUserTarget[]) =>
  restRequest({ url: '/mall/shopUserTarget', method: 'POST', data })

/** Loads a ranking of the staff. `type` 1: turnover, 3: appointments, 13: card payments, 14: turnover and card payments. */
export const getShopUserPerformance = (
  data: Scope &
    Page & {
      type: 1 | 3 | 13 | 14
      weekDay: ''
      /** 2: today. If missing, the current month. */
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
  /** Total amount for which the goods were sold. */
  salePrice?: number
}

/** Loads a ranking of sold goods or services. `goodsType` 1: goods, 2: services. `type: 2` means today. */
export const getSpuAnalysis = (
  data: Scope & Page & (Days | { type: 2 }) & { goodsType?: '1' | 2; orderBy: 'saleCount' | 'price' },
): Promise<ReplyEnvelope<PagedReply<SpuAnalysis>>> => restRequest({ url: '/mall/goodsspu/spuAnalysis', data })

/** Loads how many goods are on sale, were ever sold, and were sold this month. */
export const getSpuAnalysisTotal = (
  data: Scope & { type?: 2 },
): Promise<ReplyEnvelope<{ countTotal?: number; saleTotal?: number; monthSaleTotal?: number }>> =>
  restRequest({
    url: '/mall/goodsspu/spuAnalysisTotal',
    data,
  })

/** Numbers of visits, orders and payments. Conversion rates are in percent. */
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
  /** Percentage of visitors who ordered. */
  voConversionRate: number
  /** Percentage of ordering customers who paid. */
  opConversionRate: number
  /** Percentage of visitors who paid. */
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

/** Loads how much orders of different sizes contribute to the sales. `scale` is the percentage of all sales. */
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

/** Sales of a month in the user's own online shop ("micro-shop"). */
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
  /** Name of the goods. */
  name?: string
  createTime: string
  statusDesc?: string
}

export const getOrderinfoForMonth = (
  data: Page & { month: string },
): Promise<ReplyEnvelope<PagedReply<MicroShopOrder>>> =>
  restRequest({ url: '/mall/orderinfo/micro/page', data, shop: shownShopId })

/** 1: stored value, 2: valid for a period, 3: number of uses. */
export type CardKind = 1 | 2 | 3

/**
 * Loads how much of the cards sold by the current shop has been used. For `type` 1 (stored value), the response contains amounts.
 * For `type` 3 (number of uses), it contains numbers of uses.
 */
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

/** Card payments in total, in the current shop ("self") and in other shops ("cross"). */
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

/** Loads the best-selling cards, sorted by the number of sold cards (`num`) or by the sales amount. */
export const getCardSale = (data: {
  sortColumn: 'num' | 'amount'
  type: CardKind
}): Promise<ReplyEnvelope<{ name: string; type: CardKind; amount?: number; num: number }[]>> =>
  restRequest({
    url: '/mall/card/sale/stat',
    data,
    shop: shownShopId,
  })
