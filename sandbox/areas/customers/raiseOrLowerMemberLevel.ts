import { roundMoney } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import { giveCoupon, takeBackGiftCoupons } from '../marketing/claims.ts'
import { type Order, cardSale } from '../orders/order.ts'
import type { LevelRise } from './customers.samples.ts'
import { addPoints } from './points.ts'

const isReached = (limit: number | null | undefined, amount: number) =>
  typeof limit === 'number' && amount >= limit

/**
 * Returns the id that marks a coupon as a gift for reaching a member level. If the coupon were marked with the order's id, the
 * order couldn't be cancelled after the customer has used the coupon.
 */
const giftSourceId = (userId: string, { to }: Pick<LevelRise, 'to'>) => `${userId}-${to}`

/**
 * Updates a customer's member level after a payment, or after a refund (`paid` is negative). Customers reach a level with a
 * single card purchase, or with the total of their other payments. Payments in the sample data don't count.
 */
export function raiseOrLowerMemberLevel(store: Store, order: Order, paid: number): void {
  const { customers, levels } = store
  const { id, userId, shopId, orderType } = order
  const { phone, shopId: ownShop, spent: before } = customers.get(userId)
  // Only customers of this shop get a level. Walk-in customers share one record without a phone number, so they get none.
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

/** Takes back the levels that a customer no longer reaches after a refund, with the points and unused coupons of these levels. */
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
  // Whether the customer got the current level by paying enough. Otherwise, the shop has set the level by hand, so it is kept.
  const isRisen = userLevelId === rises.at(-1)!.to
  customers.change({
    id: userId,
    userLevelId: isRisen ? (kept.at(-1)?.to ?? first.from) : userLevelId,
    rises: kept.map((rise, place) => (place ? rise : { ...rise, from: first.from })),
  })
}
