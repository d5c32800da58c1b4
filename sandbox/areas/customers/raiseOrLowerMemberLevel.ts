import { roundMoney } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import { giveCoupon, takeBackGiftCoupons } from '../marketing/claims.ts'
import { type Order, cardSale } from '../orders/order.ts'
import type { LevelRise } from './customers.samples.ts'
import { addPoints } from './points.ts'

const isReached = (limit: number | null | undefined, amount: number) =>
  typeof limit === 'number' && amount >= limit

/** They hinder no cancellation, as those do that belong to an order. */
const giftSourceId = (userId: string, { to }: Pick<LevelRise, 'to'>) => `${userId}-${to}`

/**
 * What a customer pays brings him to the highest level of his shop that it opens, and he gets what is given for that. Cards
 * count one by one, all else together; what the samples have bought before has brought them to where they stand. An amount below
 * zero has gone back to him.
 */
export function raiseOrLowerMemberLevel(store: Store, order: Order, paid: number): void {
  const { customers, levels } = store
  const { id, userId, shopId, orderType } = order
  const { phone, shopId: ownShop, spent: before } = customers.get(userId)
  // A shop has one customer for all whom it does not know.
  if (!phone || ownShop !== shopId) return
  const isCard = orderType === cardSale.orderType
  const spent = roundMoney(before + (isCard ? 0 : paid))
  customers.change({ id: userId, spent })
  if (paid < 0) lowerMemberLevel(store, order, spent)

  const { userLevelId, rises } = customers.get(userId)
  const weight = levels.rows.find(({ id }) => id === userLevelId)?.weights ?? -1
  const level = levels.rows
    .filter((one) => one.shopId === shopId && one.weights > weight)
    .filter((one) => isReached(one.consumeAmount, spent) || (isCard && isReached(one.rechargeAmount, paid)))
    .sort((one, other) => other.weights - one.weights)[0]
  if (!level) return
  const gifts = level.ris.filter(({ giveType }) => giveType === 1)
  const rightsOfType = (type: number) =>
    gifts.filter(({ risType }) => risType === type).flatMap(({ rights }) => rights)
  const points = rightsOfType(2).reduce((sum, { num }) => sum + Number(num), 0)
  const rise = {
    from: userLevelId,
    to: level.id,
    points,
    cardOrderId: isReached(level.consumeAmount, spent) ? '' : id,
  }
  customers.change({ id: userId, userLevelId: level.id, rises: [...rises, rise] })
  addPoints(store, order, points)
  for (const { rightId, num } of rightsOfType(1))
    if (store.coupons.get(rightId).allStock >= Number(num))
      giveCoupon(store, String(rightId), userId, Number(num), giftSourceId(userId, rise))
}

/** Whoever has got back the money that had brought him to a level leaves it, without the gifts that he has not used yet. */
function lowerMemberLevel(store: Store, order: Order, spent: number): void {
  const { customers, levels } = store
  const { userId } = order
  const { userLevelId, rises } = customers.get(userId)
  const isLost = ({ to, cardOrderId }: LevelRise) =>
    cardOrderId
      ? cardOrderId === order.id
      : !isReached(levels.rows.find(({ id }) => id === to)?.consumeAmount, spent)
  const kept = rises.filter((rise) => !isLost(rise))
  const [first] = rises
  if (!first || kept.length === rises.length) return
  for (const rise of rises.filter(isLost)) {
    addPoints(store, order, -rise.points)
    takeBackGiftCoupons(store, giftSourceId(userId, rise))
  }
  // Where the shop has put him itself he stays.
  const isRisen = userLevelId === rises.at(-1)!.to
  customers.change({
    id: userId,
    userLevelId: isRisen ? (kept.at(-1)?.to ?? first.from) : userLevelId,
    rises: kept.map((rise, place) => (place ? rise : { ...rise, from: first.from })),
  })
}
