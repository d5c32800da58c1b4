import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import { joinWithCommas } from '@/common/texts'

/** What the customer has handed in for a spec: the address of a picture with `valueType` 1, a list of them with 3, else a text. */
export interface SubSpec {
  name: string
  valueType?: Code
  value?: string | string[] | null
}

/** What a customer has ordered of one sku. */
export interface OrderItem {
  id: string
  skuId?: string
  picUrl?: string | null
  spuName?: string
  skuName?: string | null
  specInfo?: string | null
  quantity?: number
  salesPrice?: Code | null
  /** Before deductions. */
  spuTotalSalesPrice?: Code | null
  paymentPrice?: Code
  paymentCouponPrice?: Code | null
  paymentPoints?: Code | null
  /** "0" until it is paid. */
  status?: Code
  statusDesc?: string
  subSpecInfo?: SubSpec[] | null
}

export interface OrderInfo {
  id: string
  userId: string
  paymentPrice: number
  /** Some orders have this one for a number. */
  orderId?: string
  orderNo?: string
  orderType?: Code
  orderTypeDesc?: string
  /** 31 is a group meal. */
  orderTag?: Code | null
  status?: Code | null
  /** The status in words. */
  statusDesc?: string
  isPay?: Code
  /** 0 not yet, 1 once, 2 twice. */
  appraisesStatus?: Code | null
  /** 1 is sent, 2 picked up at the shop, 4 brought to a pick-up point. */
  deliveryWay?: Code
  /** Of meals: 0 is not accepted yet, 1 is, 20 and 21 are on their way. */
  deliveryStatus?: Code | null
  /** 0 until the meal is ready. */
  storeMeal?: Code | null
  /** 1 for goods that the platform sends. */
  noGoodsType?: Code | null
  createTime?: string
  paymentTime?: string | null
  userName?: string | null
  headimgUrl?: string | null
  userPhone?: string | null
  /** The customer's card that a sale has brought. */
  relationId?: string | null
  shopId?: string
  shop_id?: string
  /** Who was asked to serve. */
  shopStaffId?: string | null
  shopStaff?: string | null
  /** The selling shop, where another one hands the goods over. */
  saleShopPhone?: string | null
  userAddressId?: string | null
  /** The delivery's number at the rider service. */
  deliveryOrderSn?: string | null
  storeOrderNo?: string | null
  /** The pick-up point. */
  afhalenId?: string | null
  orderLogistics?: {
    userName?: string
    telNum?: string
    address?: string
    /** Who has signed for it. */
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
  /** For what is added to a meal. */
  orderMaterialPrice?: Code | null
  paymentCouponPrice?: Code | null
  paymentPointsPrice?: Code | null
  platformDiscountAmount?: Code | null
  paymentPoints?: Code | null
  /** What the shop gets. */
  settlementAmount?: Code | null
  paymentType?: Code | null
  paymentWay?: Code | null
  userMessage?: string | null
  /** The picture that proves a bank transfer. */
  paymentVoucher?: string | null
  listOrderItem?: OrderItem[] | null
}

/** Who has ordered. */
export const buyerName = ({ userInfo, userName, orderLogistics }: OrderInfo): string =>
  userInfo?.nickName || userName || orderLogistics?.userName || '客户'

/** Whose name an order bears in lists: a parcel may go to somebody else than its buyer. */
export const recipientOrBuyerName = (order: OrderInfo): string =>
  (is(order.deliveryWay, 1) && order.orderLogistics?.userName) || buyerName(order)

/** A sale in a question: whose it is, and for what he pays how much. */
export const describeSale = (buyer?: string | null, goods?: string | null, amount?: Code | null): string =>
  joinWithCommas(buyer, goods && `“${goods}”`, !isEmpty(amount) && `￥${amount}`)

export const describeOrder = (order: OrderInfo): string =>
  describeSale(recipientOrBuyerName(order), order.listOrderItem?.[0]?.spuName, order.paymentPrice)

/** Whose turn it is, by status: 0 to pay, 1 to send, 2 to receive, 4 to review, 9 to check the payment, 13 to pack, 50 to accept. */
const turns: Record<string, 'yours' | 'theirs'> = {
  0: 'theirs',
  1: 'yours',
  2: 'theirs',
  4: 'theirs',
  9: 'yours',
  13: 'yours',
  50: 'yours',
}

/** Orders of coupons have a code of their own for it. */
export const isCancelled = ({ status, orderType }: Pick<OrderInfo, 'status' | 'orderType'>): boolean =>
  is(status, 5, 6) || (is(orderType, 3) && is(status, 4))

/** A service that was given is completed; goods that were fetched wait for the customer's review. */
export const isReceivedByCustomer = ({ status }: Pick<OrderInfo, 'status'>): boolean => is(status, 3, 4)

const reviewTexts: Record<string, string> = { 0: '未评价', 1: '已评价', 2: '已追评' }

/** Whether its customer has reviewed it, once he could. */
export const reviewStatusText = (order: OrderInfo): string | undefined =>
  isReceivedByCustomer(order) ? reviewTexts[String(order.appraisesStatus)] : undefined

/** The shop's, the customer's or, once all is over, nobody's. */
export const whoseTurn = (order: Pick<OrderInfo, 'status' | 'orderType'>): 'yours' | 'theirs' | 'over' =>
  isCancelled(order) ? 'over' : (turns[String(order.status || 0)] ?? 'over')

/** Of an order that nothing has happened to the back end gives no status, or the number 0; the text "0" is one. */
const hasNoStatus = ({ status }: Pick<OrderInfo, 'status'>) => !status

/** Nothing has been paid, and nothing has happened to it. */
export const isAwaitingPayment = (order: Pick<OrderInfo, 'status' | 'isPay'>): boolean =>
  is(order.isPay, 0) && hasNoStatus(order)

/** Paid, and the shop has not said yet whether it takes it on. */
export const isAwaitingAcceptance = ({ isPay, status, deliveryStatus }: Partial<OrderInfo>): boolean =>
  is(isPay, 1) && is(status, 1) && is(deliveryStatus, 0)

export const canChangePrice = (order: OrderInfo, item: OrderItem): boolean =>
  isAwaitingPayment(order) && is(item.status, 0)

/** Most goods stand as their order does, which says so above them. Those that are not to be sent must stand out. */
export const differingItemStatus = (
  order: Pick<OrderInfo, 'statusDesc'>,
  { statusDesc }: Pick<OrderItem, 'statusDesc'>,
): string | undefined => (statusDesc === order.statusDesc ? undefined : statusDesc)

/** What has paid for an item besides money. */
export const couponAndPointsText = ({ paymentCouponPrice, paymentPoints }: OrderItem): string =>
  (Number(paymentCouponPrice) ? ` + 优惠券￥${paymentCouponPrice}` : '') +
  (Number(paymentPoints) ? ` + 积分${paymentPoints}` : '')

/** What the sum of an order contains besides its goods; nothing where the shipping is free. */
export function freightTextIfAny(
  { freightPrice, orderMaterialPrice }: OrderInfo,
  freightLabel: string,
): string {
  if (!Number(freightPrice)) return ''
  const added = Number(orderMaterialPrice) ? `+加料费${orderMaterialPrice}元` : ''
  return `(${freightLabel} ${freightPrice}元 ${added})`
}

/** What has been handed in for a spec: the addresses of its pictures, or its texts. */
export function parseSpecInput({ valueType, value }: SubSpec): { pictures: string[]; text: string } {
  const values = [value ?? []].flat().filter(Boolean)
  return is(valueType, 1, 3) ? { pictures: values, text: '' } : { pictures: [], text: values.join('\n') }
}
