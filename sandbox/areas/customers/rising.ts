import { yuan } from '../../frame/values.ts'
import type { Store } from '../../store.ts'
import { giveCoupon } from '../marketing/claims.ts'
import { type Order, cardSale } from '../orders/order.ts'
import { movePoints } from './points.ts'

const isReached = (limit: number | null, amount: number) => limit !== null && amount >= limit

/**
 * What a customer pays brings him to the highest level of his shop that it opens, and he gets what is given for that. Cards
 * count one by one, all else together; what the samples have bought before has brought them to where they stand.
 */
export function rise(store: Store, { userId, shopId, orderType }: Order, paid: number): void {
  const { coupons, customers, levels } = store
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
  for (const { giveType, risType, rights } of level?.ris ?? [])
    for (const { rightId, num } of giveType === 1 ? rights : []) {
      if (risType === 2) movePoints(store, { userId, shopId }, Number(num))
      else if (coupons.get(rightId).allStock >= Number(num))
        giveCoupon(store, String(rightId), userId, Number(num))
    }
}
