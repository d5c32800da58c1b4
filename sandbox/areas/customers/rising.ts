import { yuan } from '../../frame/values.ts'
import type { Store } from '../../store.ts'
import { giveCoupon, takeBackGifts } from '../marketing/claims.ts'
import { type Order, cardSale, takings } from '../orders/order.ts'
import { movePoints } from './points.ts'

const isReached = (limit: number | null, amount: number) => limit !== null && amount >= limit

/** They hinder no cancellation, as those do that belong to the order itself. */
const giftsWith = (orderId: string, { to }: { to: string }) => `${orderId}-${to}`

/**
 * What a customer pays brings him to the highest level of his shop that it opens, and he gets what is given for that. Cards
 * count one by one, all else together; what the samples have bought before has brought them to where they stand. Money that
 * goes back counts below zero.
 */
export function regrade(store: Store, { id, userId, shopId, orderType }: Order, paid: number): void {
  const { coupons, customers, levels, orders } = store
  const { phone, shopId: ownShop, spent: before } = customers.get(userId)
  // A shop has one customer for all whom it does not know.
  if (!phone || ownShop !== shopId) return
  const isCard = orderType === cardSale.orderType
  const spent = yuan(before + (isCard ? 0 : paid))
  customers.change({ id: userId, spent })
  if (paid < 0) fall(store, userId)
  const { userLevelId } = customers.get(userId)
  const weight = levels.rows.find(({ id }) => id === userLevelId)?.weights ?? -1
  const level = levels.rows
    .filter((one) => one.shopId === shopId && one.weights > weight)
    .filter((one) => (isCard ? isReached(one.rechargeAmount, paid) : isReached(one.consumeAmount, spent)))
    .sort((one, other) => other.weights - one.weights)[0]
  if (!level) return
  customers.change({ id: userId, userLevelId: level.id })
  const gifts = level.ris.filter(({ giveType }) => giveType === 1)
  const given = (type: number) =>
    gifts.filter(({ risType }) => risType === type).flatMap(({ rights }) => rights)
  const points = given(2).reduce((sum, { num }) => sum + Number(num), 0)
  const { risen } = orders.change({ id, risen: { from: userLevelId, to: level.id, points } })
  movePoints(store, { userId, shopId }, points)
  for (const { rightId, num } of given(1))
    if (coupons.get(rightId).allStock >= Number(num))
      giveCoupon(store, String(rightId), userId, Number(num), giftsWith(id, risen!))
}

/** Whoever no longer has paid enough for the level that an order has brought is where that order has found him, without its gifts. */
function fall(store: Store, userId: string): void {
  const { customers, levels, orders } = store
  const { spent, userLevelId } = customers.get(userId)
  const bought = orders.rows.filter((order) => order.userId === userId)
  const opener = bought.find(({ risen }) => risen?.to === userLevelId)
  if (!opener?.risen) return
  const { id, shopId, paymentTime, risen } = opener
  const { consumeAmount, rechargeAmount } = levels.get(risen.to)
  // A card that was bought later may be enough by itself.
  const cards = bought.filter(
    (order) => order.orderType === cardSale.orderType && order.paymentTime >= paymentTime,
  )
  if (isReached(consumeAmount, spent) || cards.some((card) => isReached(rechargeAmount, takings(card))))
    return
  orders.change({ id, risen: undefined })
  customers.change({ id: userId, userLevelId: risen.from })
  movePoints(store, { userId, shopId }, -risen.points)
  takeBackGifts(store, giftsWith(id, risen))
  fall(store, userId)
}
