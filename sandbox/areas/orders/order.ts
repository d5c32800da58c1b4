import { newId, roundMoney } from '../../framework/values.ts'
import type { Customer } from '../customers/customers.samples.ts'
import type { sampleOrders } from './orders.samples.ts'

const statuses: Record<string, string> = {
  0: '待付款',
  1: '待发货',
  2: '待收货',
  3: '已完成',
  4: '待评价',
  5: '已取消',
  6: '已取消',
  9: '待审核',
  13: '待配货',
}

interface Kind {
  orderType: number
  orderTypeDesc: string
  orderTag?: number
}

/** Order types by `goodsType` of the ordered goods. */
export const kinds: Record<number, Kind> = {
  1: { orderType: 1, orderTypeDesc: '实物' },
  2: { orderType: 2, orderTypeDesc: '服务' },
  3: { orderType: 3, orderTypeDesc: '付费优惠券' },
  5: { orderType: 5, orderTypeDesc: '套餐卡' },
  20: { orderType: 7, orderTypeDesc: '外卖' },
}
/** Order type for meals that are booked in advance for a group of people. */
export const groupMeal: Kind = { orderType: 7, orderTypeDesc: '团餐', orderTag: 31 }
export const cardSale: Kind = { orderType: 8, orderTypeDesc: '售卡' }
export const consultation: Kind = { orderType: 4, orderTypeDesc: '权益' }
export const quickCash: Kind = { orderType: 14, orderTypeDesc: '快速收银' }

export interface OrderedItem {
  spuId: string
  skuId: string
  spuName: string
  specInfo: string
  picUrl: string
  salesPrice: number
  quantity: number
  /** Name of the extra that is added to each meal. */
  addOn?: string
  /** Discount in yuan. For goods: from coupons, for cards: entered by the shop. */
  couponPrice?: number
  /** Discount from promotions and points, in yuan. */
  reduction?: number
}

export interface Purchase {
  kind: Kind
  shopId: string
  buyer: Customer
  bought: OrderedItem[]
  createTime: string
  /** Id of the employee who created the order at the counter. Missing if the customer ordered. */
  billedBy?: string
}

/** Builds a new order, which is unpaid and picked up at the shop. */
export function buildOrder({ kind, shopId, buyer, bought, createTime, billedBy = '' }: Purchase) {
  const salesPrice = roundMoney(bought.reduce((sum, one) => sum + one.salesPrice * one.quantity, 0))
  const paymentCouponPrice = roundMoney(bought.reduce((sum, one) => sum + (one.couponPrice ?? 0), 0))
  const paymentPrice = roundMoney(
    salesPrice - paymentCouponPrice - bought.reduce((sum, one) => sum + (one.reduction ?? 0), 0),
  )
  return {
    platformOrderType: 0,
    tenantId: buyer.tenantId,
    shopId,
    billedBy,
    orderNo: newId(),
    status: 0,
    isPay: '0',
    appraisesStatus: '0',
    deliveryWay: 2,
    /**
     * Id of the service on a customer's card that was used to pay for the order. If the customer paid with the money on a card,
     * `payCardId` is set instead.
     */
    packageId: '',
    payCardId: '',
    /** Whether the payment counts for the customer's member level. False for sample orders and for services paid with a card. */
    isRanked: false,
    /** Whether the order recharges a card that the customer already has. */
    isTopUp: false,
    /** Whether the customer has exchanged the purchased card for another one. */
    isExchanged: false,
    /** Ids of the coupons that the customer gets with the order. */
    gifts: [] as string[],
    /** Id of the employee who provided the service. */
    servedBy: '',
    verifyUserName: '',
    verifyTime: '',
    deliveryStatus: '0',
    deliveryOrderSn: '',
    storeMeal: 0,
    /** Whether the order is packed but the customer hasn't been notified yet. */
    isToAnnounce: false,
    noGoodsType: 0,
    userId: buyer.id,
    userName: buyer.nickName,
    headimgUrl: buyer.headimgUrl,
    userPhone: buyer.phone,
    userInfo: {
      nickName: buyer.nickName,
      userCode: buyer.userCode,
      phone: buyer.phone,
      pointsCurrent: buyer.pointsCurrent,
      sex: String(buyer.sex),
    },
    salesPrice,
    totalAmount: salesPrice,
    freightPrice: 0,
    packagingAmount: 0,
    orderMaterialPrice: 0,
    paymentCouponPrice,
    paymentPointsPrice: 0,
    platformDiscountAmount: 0,
    /** Amount that the shop has subtracted by hand. */
    discountAmount: 0,
    paymentPoints: 0,
    paymentPrice,
    refundAmount: 0,
    /** Payment from the platform to the shop. 1: not confirmed yet, 2: in progress, 3: paid */
    settlementStatus: '1',
    paymentWay: '2',
    listOrderItem: bought.map(({ couponPrice = 0, reduction = 0, ...one }) => {
      const total = roundMoney(one.salesPrice * one.quantity)
      return {
        id: newId(),
        ...one,
        skuName: one.specInfo,
        skuCode: one.specInfo,
        spuTotalSalesPrice: total,
        paymentPrice: roundMoney(total - couponPrice - reduction),
        paymentCouponPrice: couponPrice,
        paymentPoints: 0,
        subSpecInfo: [] as object[],
        /** Status text of the customer's refund request. Empty without a request. */
        refundDesc: '',
        isRefunded: false,
        /** Whether this product has been sent. Other products of the order may be sent later. */
        isSent: false,
      }
    }),
    createTime,
    // `kind` comes last because Node is about 100 times slower if a long object literal begins with a spread.
    ...kind,
  }
}

type StoredOrder = ReturnType<typeof sampleOrders>[number]

interface OrderState {
  isPay: string
  status: number
  deliveryStatus: string
}

/** Whether the order is paid but not yet accepted by the shop. The app requests such orders with status 50. */
export const isAwaitingAcceptance = ({ isPay, status, deliveryStatus }: OrderState): boolean =>
  isPay === '1' && status === 1 && deliveryStatus === '0'

/** Status codes of cancelled orders by order type. All other types use 5. */
const cancelledStatuses: Record<number, number> = { 1: 6, 3: 4, 7: 6 }
export const cancelledStatus = ({ orderType }: Pick<Kind, 'orderType'>): number =>
  cancelledStatuses[orderType] ?? 5

function orderStatusText(order: StoredOrder) {
  if (order.orderType === 7 && isAwaitingAcceptance(order)) return '待接单'
  if (order.orderType === 3 && order.status === cancelledStatus(order)) return '已关闭'
  return statuses[order.status] ?? ''
}

type PaidOrder = Pick<StoredOrder, 'isPay' | 'packageId' | 'payCardId' | 'paymentPrice' | 'refundAmount'>

/** Whether the order is paid and not fully refunded. A free order counts as refunded when all its goods are returned. */
export const isPaidAndKept = ({
  paymentPrice,
  refundAmount,
  ...order
}: PaidOrder & Pick<StoredOrder, 'listOrderItem'>): boolean =>
  order.isPay === '1' && (paymentPrice ? refundAmount < paymentPrice : unrefundedItems(order).length > 0)

/** Whether the order was paid with a customer's card. The shop already got this money when it sold the card. */
export const isPaidWithMemberCard = ({
  packageId,
  payCardId,
}: Pick<StoredOrder, 'packageId' | 'payCardId'>): boolean => Boolean(packageId || payCardId)

/** Whether the customer paid the shop directly, in cash or with a card that the shop had sold. */
export const isPaidDirectlyToShop = (
  order: Pick<StoredOrder, 'packageId' | 'payCardId' | 'paymentType'>,
): boolean => isPaidWithMemberCard(order) || order.paymentType === '3'

/**
 * Returns the revenue of an order after refunds. Returns 0 for orders paid with a customer's card, because the sale of the card
 * was already counted as revenue.
 */
export const revenueAfterRefunds = (order: PaidOrder): number =>
  order.isPay === '1' && !isPaidWithMemberCard(order)
    ? roundMoney(order.paymentPrice - order.refundAmount)
    : 0

export const unrefundedItems = <Item extends { isRefunded: boolean }>({
  listOrderItem,
}: {
  listOrderItem: Item[]
}): Item[] => listOrderItem.filter((item) => !item.isRefunded)

/** Returns the points that the customer earns with an order: one for each full yuan. */
export const earnedPoints = (order: PaidOrder): number => Math.floor(revenueAfterRefunds(order))

/** Returns the part of a payment that the shop gets after a fee of 0.6 %. */
export const amountAfterFee = (payment: number): number => roundMoney(payment * 0.994)

/** Adds the fields that are calculated from an order, such as the status texts and the amount for the shop. */
export function withStatusTextsAndSettlement(order: StoredOrder) {
  const statusDesc = orderStatusText(order)
  return {
    outTradeNo: order.orderNo,
    ...order,
    settlementAmount: isPaidWithMemberCard(order)
      ? 0
      : amountAfterFee(order.paymentPrice - order.refundAmount),
    statusDesc,
    listOrderItem: order.listOrderItem.map((item) => ({
      ...item,
      status: order.isPay,
      statusDesc: item.refundDesc || (item.isSent && order.status === 1 ? '已发货' : statusDesc),
    })),
  }
}

export type Order = ReturnType<typeof withStatusTextsAndSettlement>
