import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import { joinWithCommas } from '@/common/texts'

/**
 * Input that a product requires from the customer. `value` is the URL of a picture (`valueType` 1), a list of such URLs (3) or a
 * text.
 */
export interface SubSpec {
  name: string
  valueType?: Code
  value?: string | string[] | null
}

/** Item of an order: a SKU and its quantity. */
export interface OrderItem {
  id: string
  skuId?: string
  picUrl?: string | null
  spuName?: string
  skuName?: string | null
  specInfo?: string | null
  quantity?: number
  salesPrice?: Code | null
  /** Price before discounts. */
  spuTotalSalesPrice?: Code | null
  paymentPrice?: Code
  paymentCouponPrice?: Code | null
  paymentPoints?: Code | null
  /** "0": unpaid */
  status?: Code
  statusDesc?: string
  subSpecInfo?: SubSpec[] | null
}

export interface OrderInfo {
  id: string
  userId: string
  paymentPrice: number
  /** Order number in responses without `orderNo`. */
  orderId?: string
  orderNo?: string
  orderType?: Code
  orderTypeDesc?: string
  /** 31: group meal */
  orderTag?: Code | null
  status?: Code | null
  statusDesc?: string
  isPay?: Code
  /** 0: not reviewed, 1: reviewed, 2: reviewed twice */
  appraisesStatus?: Code | null
  /** 1: sent to the customer, 2: picked up at the shop, 4: delivered to a pickup point */
  deliveryWay?: Code
  /** For orders that the shop has to accept. 0: not accepted yet, 1: accepted, 20 and 21: on the way */
  deliveryStatus?: Code | null
  /** 0: the meal isn't ready yet */
  storeMeal?: Code | null
  /** 1: the platform sends the goods */
  noGoodsType?: Code | null
  createTime?: string
  paymentTime?: string | null
  userName?: string | null
  headimgUrl?: string | null
  userPhone?: string | null
  /** Id of the customer's card that was sold with the order. */
  relationId?: string | null
  shopId?: string
  shop_id?: string
  /** Id of the employee who was chosen for the service. */
  shopStaffId?: string | null
  shopStaff?: string | null
  /** Phone number of the selling shop. */
  saleShopPhone?: string | null
  userAddressId?: string | null
  /** Number that the courier service uses for this delivery. */
  deliveryOrderSn?: string | null
  storeOrderNo?: string | null
  /** Id of the pickup point. */
  afhalenId?: string | null
  orderLogistics?: {
    userName?: string
    telNum?: string
    address?: string
    /** Name of the person who has signed for the parcel. */
    message?: string | null
  } | null
  userInfo?: {
    nickName?: string
    userCode?: string
    phone?: string | null
    pointsCurrent?: Code
    sex?: Code | null
  } | null
  salesPrice?: Code
  freightPrice?: Code | null
  packagingAmount?: Code | null
  /** Price of the extras for a meal. */
  orderMaterialPrice?: Code | null
  paymentCouponPrice?: Code | null
  paymentPointsPrice?: Code | null
  platformDiscountAmount?: Code | null
  paymentPoints?: Code | null
  /** Amount that the shop gets. */
  settlementAmount?: Code | null
  paymentType?: Code | null
  paymentWay?: Code | null
  userMessage?: string | null
  /** Picture that proves a bank transfer. */
  paymentVoucher?: string | null
  listOrderItem?: OrderItem[] | null
}

export const buyerName = ({ userInfo, userName, orderLogistics }: OrderInfo): string =>
  userInfo?.nickName || userName || orderLogistics?.userName || '客户'

/** Returns the name that is displayed in order lists. For parcels this is the recipient, who can differ from the buyer. */
export const recipientOrBuyerName = (order: OrderInfo): string =>
  (is(order.deliveryWay, 1) && order.orderLogistics?.userName) || buyerName(order)

/** Describes a sale by customer, goods and amount, for confirmation questions. */
export const describeSale = (buyer?: string | null, goods?: string | null, amount?: Code | null): string =>
  joinWithCommas(buyer, goods && `“${goods}”`, !isEmpty(amount) && `￥${amount}`)

export const describeOrder = (order: OrderInfo): string =>
  describeSale(recipientOrBuyerName(order), order.listOrderItem?.[0]?.spuName, order.paymentPrice)

/**
 * Who has to act next, by order status. 0: unpaid, 1: to be sent, 2: to be received, 4: to be reviewed, 9: payment to be checked,
 * 13: to be packed, 50: to be accepted
 */
const turns: Record<string, 'yours' | 'theirs'> = {
  0: 'theirs',
  1: 'yours',
  2: 'theirs',
  4: 'theirs',
  9: 'yours',
  13: 'yours',
  50: 'yours',
}

/** Whether the order is cancelled. For coupon orders (type 3), status 4 means cancelled. */
export const isCancelled = ({ status, orderType }: Pick<OrderInfo, 'status' | 'orderType'>): boolean =>
  is(status, 5, 6) || (is(orderType, 3) && is(status, 4))

/** Whether the customer has received the order. Status 3: completed, 4: to be reviewed */
export const isReceivedByCustomer = ({ status }: Pick<OrderInfo, 'status'>): boolean => is(status, 3, 4)

const reviewTexts: Record<string, string> = { 0: '未评价', 1: '已评价', 2: '已追评' }

/** Returns the text for the customer's review, or undefined if the order can't be reviewed yet. */
export const reviewStatusText = (order: OrderInfo): string | undefined =>
  isReceivedByCustomer(order) ? reviewTexts[String(order.appraisesStatus)] : undefined

/** Returns who has to act next: the shop ("yours"), the customer ("theirs") or nobody ("over"). */
export const whoseTurn = (order: Pick<OrderInfo, 'status' | 'orderType'>): 'yours' | 'theirs' | 'over' =>
  isCancelled(order) ? 'over' : (turns[String(order.status || 0)] ?? 'over')

/**
 * Whether the order is unchanged since it was placed. In this case, its status is missing or the number 0, but not the text "0".
 */
const hasNoStatus = ({ status }: Pick<OrderInfo, 'status'>) => !status

/** Whether the order is unpaid and unchanged since it was placed. */
export const isAwaitingPayment = (order: Pick<OrderInfo, 'status' | 'isPay'>): boolean =>
  is(order.isPay, 0) && hasNoStatus(order)

/** Whether the order is paid, but the shop hasn't accepted or declined it yet. */
export const isAwaitingAcceptance = ({ isPay, status, deliveryStatus }: Partial<OrderInfo>): boolean =>
  is(isPay, 1) && is(status, 1) && is(deliveryStatus, 0)

export const canChangePrice = (order: OrderInfo, item: OrderItem): boolean =>
  isAwaitingPayment(order) && is(item.status, 0)

/** Returns the status text of an item if it differs from the order's status text, e.g. because of a refund request. */
export const differingItemStatus = (
  order: Pick<OrderInfo, 'statusDesc'>,
  { statusDesc }: Pick<OrderItem, 'statusDesc'>,
): string | undefined => (statusDesc === order.statusDesc ? undefined : statusDesc)

export const couponAndPointsText = ({ paymentCouponPrice, paymentPoints }: OrderItem): string =>
  (Number(paymentCouponPrice) ? ` + 优惠券￥${paymentCouponPrice}` : '') +
  (Number(paymentPoints) ? ` + 积分${paymentPoints}` : '')

/** Returns the text for the freight and the extras of an order, or an empty text if the freight is free. */
export function freightTextIfAny(
  { freightPrice, orderMaterialPrice }: OrderInfo,
  freightLabel: string,
): string {
  if (!Number(freightPrice)) return ''
  const added = Number(orderMaterialPrice) ? `+加料费${orderMaterialPrice}元` : ''
  return `(${freightLabel} ${freightPrice}元 ${added})`
}

/** Returns the pictures or the text that the customer has entered for a product. */
export function parseSpecInput({ valueType, value }: SubSpec): { pictures: string[]; text: string } {
  const values = [value ?? []].flat().filter(Boolean)
  return is(valueType, 1, 3) ? { pictures: values, text: '' } : { pictures: [], text: values.join('\n') }
}
