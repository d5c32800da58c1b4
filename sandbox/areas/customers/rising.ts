import { yuan } from '../../frame/values.ts'
import type { Store } from '../../store.ts'
import { giveCoupon, takeBackGifts } from '../marketing/claims.ts'
import { type Order, cardSale } from '../orders/order.ts'
import { movePoints } from './points.ts'

const isReached = (limit: number | null, amount: number) => limit !== null && amount >= limit

/** They hinder no cancellation, as those do that belong to the order itself. */
const giftsWith = (orderId: string, { to }: { to: string }) => `${orderId}-${to}`

/**
 * What a customer pays brings him to the highest level of his shop that it opens, and he gets what is given for that. Cards
 * count one by one, all else together; what the samples have bought before has brought them to where they stand.
 */
export function rise(store: Store, { id, userId, shopId, orderType }: Order, paid: number): void {
  const { coupons, customers, levels, orders } = store
  const { phone, shopId: ownShop, spent: before, userLevelId } = customers.get(userId)
  // A shop has one customer for all whom it does not know.
  if (!phone || ownShop !== shopId) return
  const isCard = orderType === cardSale.orderType
  const spent = yuan(before + (isCard ? 0 : paid))
  const weight = levels.rows.find(({ id }) => id === userLevelId)?.weights ?? -1
  const level = levels.rows
    .filter((one) => one.shopId === shopId && one.weights > weight)
    .filter((one) => (isCard ? isReached(one.rechargeAmount, paid) : isReached(one.consumeAmount, spent)))
    .sort((one, other) => other.weights - one.weights)[0]
  customers.change({ id: userId, spent, userLevelId: level?.id ?? userLevelId })
  if (!level) return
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

/** Whoever gets all of his money back is where that order has found him, without the gifts that he has not used yet. */
export function fall(store: Store, { id, userId, shopId, risen }: Order): void {
  const { customers } = store
  if (!risen || customers.get(userId).userLevelId !== risen.to) return
  customers.change({ id: userId, userLevelId: risen.from })
  movePoints(store, { userId, shopId }, -risen.points)
  takeBackGifts(store, giftsWith(id, risen))
}
