import { refuse } from '../../framework/refusal.ts'
import { timeText, roundMoney } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import { changeCardBalance } from '../counter/cardChanges.ts'
import { isCardValid } from '../counter/cards.samples.ts'
import {
  giveServiceBundles,
  deliverBoughtCardOrTopUp,
  requireUnusedPurchases,
  takeBackCardsAndCoupons,
} from '../counter/cards.ts'
import { returnCardService, redeemCardService } from '../counter/cardServices.ts'
import { addPoints } from '../customers/points.ts'
import { raiseOrLowerMemberLevel } from '../customers/raiseOrLowerMemberLevel.ts'
import { balanceReasons } from '../finance/balances.samples.ts'
import { giveCoupon, returnCouponsOfOrder, redeemCoupon } from '../marketing/claims.ts'
import { type Order, type buildOrder, cancelledStatus, unrefundedItems, earnedPoints } from './order.ts'

/*
 * Orders change the shop's stock, sales numbers, coupons, points, cards and money only in this file, so that these numbers stay
 * consistent.
 */

type StockItem = Pick<
  Order['listOrderItem'][number],
  'spuId' | 'skuId' | 'spuName' | 'specInfo' | 'quantity' | 'addOn'
>

/** Returns the product of an order item, or undefined for cards and freely entered amounts. */
const findSpu = ({ consigned, goods }: Store, { spuId }: StockItem) =>
  [...goods.rows, ...consigned.rows].find(({ id }) => id === spuId)

/** Returns the records whose stock an order item reduces: the SKU and, for meals, the chosen extra. */
function stockRecords(store: Store, piece: StockItem): { stock: unknown }[] {
  const spu = findSpu(store, piece)
  const addOns = spu?.materials?.flatMap(({ values }) => values ?? []) ?? []
  return [
    ...(spu?.skus.filter(({ id }) => id === piece.skuId) ?? []),
    ...addOns.filter(({ name }) => name === piece.addOn).slice(0, 1),
  ]
}

function changeStock(store: Store, pieces: StockItem[], sign: 1 | -1): void {
  for (const piece of pieces)
    for (const one of stockRecords(store, piece)) one.stock = Number(one.stock) + sign * piece.quantity
}

/** Refuses the order if the stock is too low. Quantities are summed up, because an order can contain the same goods twice. */
function requireStock(store: Store, pieces: StockItem[]): void {
  const needed = new Map<object, number>()
  for (const piece of pieces)
    for (const one of stockRecords(store, piece)) {
      const count = (needed.get(one) ?? 0) + piece.quantity
      if (Number(one.stock) < count) refuse(`商品“${`${piece.spuName} ${piece.specInfo}`.trim()}”库存不足`)
      needed.set(one, count)
    }
}

function changeSalesCount(store: Store, pieces: StockItem[], sign: 1 | -1): void {
  for (const piece of pieces) {
    const spu = findSpu(store, piece)
    if (spu) spu.saleNum += sign * piece.quantity
  }
}

/** Gives the customer the coupons from the coupon packs in a paid order. */
function giveCouponPacks(store: Store, { id, userId, listOrderItem }: Order): void {
  for (const piece of listOrderItem) {
    const spu = findSpu(store, piece)
    if (spu?.goodsType !== 3) continue
    for (const coupon of spu.couponExp?.couponInfos ?? [])
      giveCoupon(store, coupon.id, userId, piece.quantity * Number(coupon.count), id)
  }
}

/**
 * Returns the amount of an order that counts for the customer's member level. This includes payments with the money on a card.
 */
const amountForLevel = ({ isRanked, ...order }: Order) => (isRanked ? refundableAmount(order) : 0)

/** Changes an order and updates the customer's points and member level accordingly. */
function changeOrderAndPoints(store: Store, id: string, fields: Partial<Order>): Order {
  const { orders } = store
  const before = orders.get(id)
  const [points, paid] = [earnedPoints(before), amountForLevel(before)]
  const order = orders.change({ ...fields, id })
  // Customers without a phone number aren't registered, so they don't get points.
  if (store.customers.get(order.userId).phone) addPoints(store, order, earnedPoints(order) - points)
  raiseOrLowerMemberLevel(store, order, amountForLevel(order) - paid)
  return order
}

/** Places an order and reserves everything that it uses: stock, coupons, points and card services. */
export function placeOrder(
  store: Store,
  order: ReturnType<typeof buildOrder> & { name: string; userMessage?: string },
  couponIds: string[],
): Order {
  const { packageId, listOrderItem, shopId } = order
  store.shops.getIfAllowed(shopId)
  requireStock(store, listOrderItem)
  if (packageId) redeemCardService(store, packageId, order)
  changeStock(store, listOrderItem, -1)
  const placed = store.orders.add(order)
  for (const id of couponIds) redeemCoupon(store, id, placed.id)
  addPoints(store, placed, -placed.paymentPoints)
  return packageId ? markOrderPaid(store, placed.id, { status: 1, paymentType: '3' }) : placed
}

interface Payment {
  status: number
  paymentType?: string
  /** Id of the customer's card that pays for the order. */
  payCardId?: string
}

/** Refuses the payment if the order is already paid or cancelled. */
export function requirePayableOrder(order: Order): Order {
  if (order.isPay === '1') refuse('订单已支付')
  if (order.status === cancelledStatus(order)) refuse('订单已取消')
  return order
}

export function markOrderPaid(store: Store, id: string, payment: Payment): Order {
  const order = requirePayableOrder(store.orders.getIfAllowed(id))
  if (order.isTopUp && !isCardValid(store.userCards.get(order.relationId))) refuse('该卡已失效，不能充值')
  if (payment.payCardId) changeCardBalance(store, payment.payCardId, -order.paymentPrice, order.orderNo)
  changeSalesCount(store, order.listOrderItem, 1)
  giveCouponPacks(store, order)
  giveServiceBundles(store, order)
  const relationId = order.platformOrderType ? deliverBoughtCardOrTopUp(store, order) : order.relationId
  const isRanked = !order.packageId
  return changeOrderAndPoints(store, id, {
    ...payment,
    isPay: '1',
    isRanked,
    paymentTime: timeText(),
    relationId,
  })
}

export const refundableAmount = ({
  paymentPrice,
  refundAmount,
}: Pick<Order, 'paymentPrice' | 'refundAmount'>): number => roundMoney(paymentPrice - refundAmount)

/**
 * Returns the maximum refund for an order item. If the shop has reduced the total of the order, this can be less than the item's
 * price.
 */
export const maxItemRefund = ({ paymentPrice }: Order['listOrderItem'][number], order: Order): number =>
  Math.min(paymentPrice, refundableAmount(order))

function addToBalance(
  { balanceChanges, customers }: Store,
  userId: string,
  delta: number,
  desc: string,
): void {
  const { balance: oldAmount } = customers.get(userId)
  customers.change({ id: userId, balance: roundMoney(oldAmount + delta) })
  balanceChanges.add({ userId, delta, oldAmount, type: balanceReasons.refunded, desc })
}

/**
 * Refunds an amount through the original payment method. If `toBalance` is set or the order was paid with a card that is now
 * void, the amount is added to the customer's balance instead.
 */
function returnPayment(store: Store, { id, ...order }: Order, amount: number, toBalance = false): void {
  const isCardVoid = order.payCardId && !isCardValid(store.userCards.get(order.payCardId))
  if (order.packageId) returnCardService(store, order)
  else if (toBalance || isCardVoid) addToBalance(store, order.userId, amount, `订单${order.orderNo}退款`)
  else if (order.payCardId) changeCardBalance(store, order.payCardId, amount, order.orderNo)
  changeOrderAndPoints(store, id, { refundAmount: roundMoney(order.refundAmount + amount) })
}

function returnCouponsAndPoints(store: Store, order: Order): void {
  returnCouponsOfOrder(store, order.id)
  addPoints(store, order, order.paymentPoints)
}

/** Puts goods back into stock. If the order was paid, also subtracts the goods from the number of sales. */
function returnToStock(store: Store, { isPay }: Order, pieces: StockItem[]): void {
  changeStock(store, pieces, 1)
  if (isPay === '1') changeSalesCount(store, pieces, -1)
}

/** Closes the pending refund requests of a cancelled order with a full refund. */
function closeAfterSales({ afterSales }: Store, order: Order): void {
  const paidBack: Record<number, number> = { 1: 11, 2: 211, 20: 211, 21: 211 }
  for (const { id, orderId, itemId, ...one } of afterSales.rows) {
    const afterSalesStatus = paidBack[one.afterSalesStatus]
    const item = orderId === order.id && order.listOrderItem.find((item) => item.id === itemId)
    if (item && afterSalesStatus)
      afterSales.change({ id, afterSalesStatus, refundAmount: maxItemRefund(item, order) })
  }
}

/** Cancels an order and refunds it. Throws `refusalText` if the order isn't in the expected state. */
export function cancelOrder(
  store: Store,
  id: unknown,
  expectedState: Parameters<Store['orders']['changeIf']>[1],
  refusalText: string,
): void {
  const { orders } = store
  const before = orders.get(id)
  if (before.isPay === '1') requireUnusedPurchases(store, before)
  const isOnTheWay = before.status === 2
  const order = orders.changeIf(id, expectedState, { status: cancelledStatus(before) }, refusalText)
  store.customerPhone.withdraw(order.orderNo)
  // Goods that have already been sent aren't put back into stock.
  const left = unrefundedItems(order).filter(({ isSent }) => !isSent && !isOnTheWay)
  returnToStock(store, order, left)
  returnCouponsAndPoints(store, order)
  if (order.isPay !== '1') return
  takeBackCardsAndCoupons(store, order)
  const listOrderItem = order.listOrderItem.map(({ refundDesc, ...item }) => ({
    ...item,
    refundDesc: refundDesc && '已退款',
    isRefunded: true,
  }))
  orders.change({ id: order.id, listOrderItem })
  closeAfterSales(store, order)
  returnPayment(store, order, refundableAmount(order))
}

interface Refund {
  orderId: string
  itemId: string
  refundAmount: number
  toBalance: boolean
  /** Whether the goods go back into stock, because the customer has returned them or got a full refund before they were sent. */
  isBack: boolean
}

export function refundItem(store: Store, { orderId, itemId, refundAmount, toBalance, isBack }: Refund): void {
  const order = store.orders.get(orderId)
  const item = order.listOrderItem.filter(({ id }) => id === itemId)
  if (isBack) returnToStock(store, order, item)
  returnPayment(store, order, refundAmount, toBalance)
  if (order.status !== cancelledStatus(order)) return
  takeBackCardsAndCoupons(store, order)
  returnCouponsAndPoints(store, order)
}
