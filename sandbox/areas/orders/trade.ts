import { refuse } from '../../frame/refusal.ts'
import { timeText, roundMoney } from '../../frame/values.ts'
import type { Store } from '../../store.ts'
import { moveMoney } from '../counter/cardChanges.ts'
import { isValid } from '../counter/cards.samples.ts'
import { giveBundles, handOver, needUnused, takeBackCards } from '../counter/cards.ts'
import { returnUse, takeUse } from '../counter/cardServices.ts'
import { movePoints } from '../customers/points.ts'
import { rank } from '../customers/rising.ts'
import { balanceReasons } from '../finance/balances.samples.ts'
import { giveCoupon, returnCoupons, useCoupon } from '../marketing/claims.ts'
import { type Order, type placedOrder, cancelled, itemsSold, pointsFor } from './order.ts'

/*
 * The one place where stock, sales figures, coupons, points, cards and money move. Whatever becomes of an order goes
 * through here, so that a day's trade adds up in the evening.
 */

type Piece = Pick<
  Order['listOrderItem'][number],
  'spuId' | 'skuId' | 'spuName' | 'specInfo' | 'quantity' | 'addOn'
>

/** Cards and quick cash are no goods. */
const spuOf = ({ consigned, goods }: Store, { spuId }: Piece) =>
  [...goods.rows, ...consigned.rows].find(({ id }) => id === spuId)

/** What a piece is taken from: its kind of the goods, and the add-on that goes with it. */
function stocksFor(store: Store, piece: Piece): { stock: unknown }[] {
  const spu = spuOf(store, piece)
  const addOns = spu?.materials?.flatMap(({ values }) => values ?? []) ?? []
  return [
    ...(spu?.skus.filter(({ id }) => id === piece.skuId) ?? []),
    ...addOns.filter(({ name }) => name === piece.addOn).slice(0, 1),
  ]
}

function moveStock(store: Store, pieces: Piece[], sign: 1 | -1): void {
  for (const piece of pieces)
    for (const one of stocksFor(store, piece)) one.stock = Number(one.stock) + sign * piece.quantity
}

/** The same goods may stand in an order twice. */
function needStock(store: Store, pieces: Piece[]): void {
  const needed = new Map<object, number>()
  for (const piece of pieces)
    for (const one of stocksFor(store, piece)) {
      const count = (needed.get(one) ?? 0) + piece.quantity
      if (Number(one.stock) < count) refuse(`商品“${`${piece.spuName} ${piece.specInfo}`.trim()}”库存不足`)
      needed.set(one, count)
    }
}

function countSales(store: Store, pieces: Piece[], sign: 1 | -1): void {
  for (const piece of pieces) {
    const spu = spuOf(store, piece)
    if (spu) spu.saleNum += sign * piece.quantity
  }
}

/** Whoever has paid for a pack of coupons has them. Other goods come with an empty form for one. */
function givePacks(store: Store, { id, userId, listOrderItem }: Order): void {
  for (const piece of listOrderItem) {
    const spu = spuOf(store, piece)
    if (spu?.goodsType !== 3) continue
    for (const coupon of spu.couponExp?.couponInfos ?? [])
      giveCoupon(store, coupon.id, userId, piece.quantity * Number(coupon.count), id)
  }
}

/** What its customer has paid for his level and not got back, with the money on his cards, too. */
const paidFor = ({ isRanked, ...order }: Order) => (isRanked ? leftOf(order) : 0)

/** Changes what an order has brought, and with it the customer's points and level. */
function account(store: Store, id: string, fields: Partial<Order>): Order {
  const { orders } = store
  const before = orders.get(id)
  const [points, paid] = [pointsFor(before), paidFor(before)]
  const order = orders.change({ ...fields, id })
  // Nobody could spend what somebody unknown has earned.
  if (store.customers.get(order.userId).phone) movePoints(store, order, pointsFor(order) - points)
  rank(store, order, paidFor(order) - paid)
  return order
}

/** Goods that are ordered are nobody else's, nor are the coupons, the points and the use of a card that pay for them. */
export function place(
  store: Store,
  order: ReturnType<typeof placedOrder> & { name: string; userMessage?: string },
  couponIds: string[],
): Order {
  const { packageId, listOrderItem, shopId } = order
  store.shops.own(shopId)
  needStock(store, listOrderItem)
  if (packageId) takeUse(store, packageId, order)
  moveStock(store, listOrderItem, -1)
  const placed = store.orders.add(order)
  for (const id of couponIds) useCoupon(store, id, placed.id)
  movePoints(store, placed, -placed.paymentPoints)
  return packageId ? pay(store, placed.id, { status: 1, paymentType: '3' }) : placed
}

interface Payment {
  status: number
  paymentType?: string
  /** The customer's card that pays. */
  payCardId?: string
}

/** Nobody pays, or is asked to, for what is paid or cancelled. */
export function needUnpaid(order: Order): Order {
  if (order.isPay === '1') refuse('订单已支付')
  if (order.status === cancelled(order)) refuse('订单已取消')
  return order
}

export function pay(store: Store, id: string, payment: Payment): Order {
  const order = needUnpaid(store.orders.own(id))
  if (order.isTopUp && !isValid(store.userCards.get(order.relationId))) refuse('该卡已失效，不能充值')
  if (payment.payCardId) moveMoney(store, payment.payCardId, -order.paymentPrice, order.orderNo)
  countSales(store, order.listOrderItem, 1)
  givePacks(store, order)
  giveBundles(store, order)
  const relationId = order.platformOrderType ? handOver(store, order) : order.relationId
  const isRanked = !order.packageId
  return account(store, id, { ...payment, isPay: '1', isRanked, paymentTime: timeText(), relationId })
}

/** What of a payment can still go back. */
export const leftOf = ({ paymentPrice, refundAmount }: Pick<Order, 'paymentPrice' | 'refundAmount'>) =>
  roundMoney(paymentPrice - refundAmount)

/** The most that can go back for goods: their order may have cost less than they did. */
export const mostFor = ({ paymentPrice }: Order['listOrderItem'][number], order: Order) =>
  Math.min(paymentPrice, leftOf(order))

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

/** Money goes back the way that it came, or to the customer's balance in the mall: nobody can spend it on a card that is void. */
function payBack(store: Store, { id, ...order }: Order, amount: number, toBalance = false): void {
  const isCardVoid = order.payCardId && !isValid(store.userCards.get(order.payCardId))
  if (order.packageId) returnUse(store, order)
  else if (toBalance || isCardVoid) addToBalance(store, order.userId, amount, `订单${order.orderNo}退款`)
  else if (order.payCardId) moveMoney(store, order.payCardId, amount, order.orderNo)
  account(store, id, { refundAmount: roundMoney(order.refundAmount + amount) })
}

/** The coupons and the points that have paid for an order which has come to nothing. */
function returnMeans(store: Store, order: Order): void {
  returnCoupons(store, order.id)
  movePoints(store, order, order.paymentPoints)
}

/** What is not sold after all can be sold to the next one. */
function takeBack(store: Store, { isPay }: Order, pieces: Piece[]): void {
  moveStock(store, pieces, 1)
  if (isPay === '1') countSales(store, pieces, -1)
}

/** Nobody has to decide any more on what its customer had asked for: he gets all of his money. */
function settleCases({ afterSales }: Store, order: Order): void {
  const paidBack: Record<number, number> = { 1: 11, 2: 211, 20: 211, 21: 211 }
  for (const { id, orderId, itemId, ...one } of afterSales.rows) {
    const afterSalesStatus = paidBack[one.afterSalesStatus]
    const item = orderId === order.id && order.listOrderItem.find((item) => item.id === itemId)
    if (item && afterSalesStatus)
      afterSales.change({ id, afterSalesStatus, refundAmount: mostFor(item, order) })
  }
}

/** Ends an order in one of the states that it can be ended in. */
export function cancel(
  store: Store,
  id: unknown,
  expectedState: Parameters<Store['orders']['step']>[1],
  refusalText: string,
): void {
  const { orders } = store
  const before = orders.get(id)
  if (before.isPay === '1') needUnused(store, before)
  const isOnTheWay = before.status === 2
  const order = orders.step(id, expectedState, { status: cancelled(before) }, refusalText)
  store.customerPhone.withdraw(order.orderNo)
  // Nobody can sell what is in a parcel.
  const left = itemsSold(order).filter(({ isSent }) => !isSent && !isOnTheWay)
  takeBack(store, order, left)
  returnMeans(store, order)
  if (order.isPay !== '1') return
  takeBackCards(store, order)
  const listOrderItem = order.listOrderItem.map(({ refundDesc, ...item }) => ({
    ...item,
    refundDesc: refundDesc && '已退款',
    isRefunded: true,
  }))
  orders.change({ id: order.id, listOrderItem })
  settleCases(store, order)
  payBack(store, order, leftOf(order))
}

interface Refund {
  orderId: string
  itemId: string
  refundAmount: number
  toBalance: boolean
  /** Whether the shop has the goods, and not the customer. */
  isBack: boolean
}

/** Gives back what was paid for one item, or a part of it. */
export function refund(store: Store, { orderId, itemId, refundAmount, toBalance, isBack }: Refund): void {
  const order = store.orders.get(orderId)
  const item = order.listOrderItem.filter(({ id }) => id === itemId)
  if (isBack) takeBack(store, order, item)
  payBack(store, order, refundAmount, toBalance)
  if (order.status !== cancelled(order)) return
  takeBackCards(store, order)
  returnMeans(store, order)
}
