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

/** By the kind of the goods ordered. */
export const kinds: Record<number, Kind> = {
  1: { orderType: 1, orderTypeDesc: '实物' },
  2: { orderType: 2, orderTypeDesc: '服务' },
  3: { orderType: 3, orderTypeDesc: '付费优惠券' },
  5: { orderType: 5, orderTypeDesc: '套餐卡' },
  20: { orderType: 7, orderTypeDesc: '外卖' },
}
/** A meal that is booked ahead, for many. */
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
  /** What comes with each piece of a meal, by its name. */
  addOn?: string
  /** What coupons take off, or the shop when it sells a card. */
  couponPrice?: number
  /** What promotions and points take off. */
  reduction?: number
}

export interface Purchase {
  kind: Kind
  shopId: string
  buyer: Customer
  bought: OrderedItem[]
  createTime: string
  /** The id of who has billed it at the counter; customers order by themselves, too. */
  billedBy?: string
}

/** An order as it has just been placed: not paid yet, to be picked up at the shop. */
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
    /** The service on the customer's card that has paid, by its entitlement, or the card whose money has. */
    packageId: '',
    payCardId: '',
    /** Its money counts for the level of its customer: what the samples have paid before doesn't, nor do services on cards. */
    isRanked: false,
    /** It puts money on a card that its customer holds already. */
    isTopUp: false,
    /** The customer has got another card for the one that he has paid for. */
    isExchanged: false,
    /** The coupons that its customer gets with it. */
    gifts: [] as string[],
    /** Who has served, and when; `servedBy` is the id of whoever was named for it. */
    servedBy: '',
    verifyUserName: '',
    verifyTime: '',
    deliveryStatus: '0',
    deliveryOrderSn: '',
    storeMeal: 0,
    /** It is packed, and its customer is to be told. */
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
    /** What the shop has taken off by hand. */
    discountAmount: 0,
    paymentPoints: 0,
    paymentPrice,
    /** What the customer has got back of it. */
    refundAmount: 0,
    /** Once the customer has it: 1 its statement is not confirmed, 2 the money is on its way, 3 the shop has it. */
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
        /** How its refund stands, if the customer has asked for one. */
        refundDesc: '',
        isRefunded: false,
        /** It is in a parcel; the rest of its order may not be. */
        isSent: false,
      }
    }),
    createTime,
    // Node takes a hundred times as long for a long literal that begins with another record.
    ...kind,
  }
}

type StoredOrder = ReturnType<typeof sampleOrders>[number]

interface OrderState {
  isPay: string
  status: number
  deliveryStatus: string
}

/** Paid, and the shop has not said yet whether it takes it on. Shops ask for these with the status 50. */
export const isAwaitingAcceptance = ({ isPay, status, deliveryStatus }: OrderState): boolean =>
  isPay === '1' && status === 1 && deliveryStatus === '0'

/** Orders of goods, of meals and of coupons have codes of their own for being cancelled; others have 5. */
const cancelledStatuses: Record<number, number> = { 1: 6, 3: 4, 7: 6 }
export const cancelledStatus = ({ orderType }: Pick<Kind, 'orderType'>): number =>
  cancelledStatuses[orderType] ?? 5

function orderStatusText(order: StoredOrder) {
  if (order.orderType === 7 && isAwaitingAcceptance(order)) return '待接单'
  if (order.orderType === 3 && order.status === cancelledStatus(order)) return '已关闭'
  return statuses[order.status] ?? ''
}

type PaidOrder = Pick<StoredOrder, 'isPay' | 'packageId' | 'payCardId' | 'paymentPrice' | 'refundAmount'>

/** Paid, and not given back as a whole. What has cost nothing is a deal as long as the customer keeps it. */
export const isPaidAndKept = ({
  paymentPrice,
  refundAmount,
  ...order
}: PaidOrder & Pick<StoredOrder, 'listOrderItem'>): boolean =>
  order.isPay === '1' && (paymentPrice ? refundAmount < paymentPrice : unrefundedItems(order).length > 0)

/** Its customer has paid when he bought his card, and the shop has had that money. */
export const isPaidWithMemberCard = ({
  packageId,
  payCardId,
}: Pick<StoredOrder, 'packageId' | 'payCardId'>): boolean => Boolean(packageId || payCardId)

/** The shop has had its money: in cash, or when the card was sold. */
export const isPaidDirectlyToShop = (
  order: Pick<StoredOrder, 'packageId' | 'payCardId' | 'paymentType'>,
): boolean => isPaidWithMemberCard(order) || order.paymentType === '3'

/** The money that an order has brought to stay. */
export const revenueAfterRefunds = (order: PaidOrder): number =>
  order.isPay === '1' && !isPaidWithMemberCard(order)
    ? roundMoney(order.paymentPrice - order.refundAmount)
    : 0

/** Of a paid order, what the customer has kept. */
export const unrefundedItems = <Item extends { isRefunded: boolean }>({
  listOrderItem,
}: {
  listOrderItem: Item[]
}): Item[] => listOrderItem.filter((item) => !item.isRefunded)

/** Customers earn one for each yuan that they spend. */
export const earnedPoints = (order: PaidOrder): number => Math.floor(revenueAfterRefunds(order))

/** What the shop gets of a payment. */
export const amountAfterFee = (payment: number): number => roundMoney(payment * 0.994)

/** The texts and the items follow the order's state, whoever changes it. Payments go by the order's own number. */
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
