import type { EndpointGroup } from '../../app.ts'
import { canAccess, paginate } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { timeDaysAgo, sampleIdGenerator, pseudoRandom, timeText } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import type { Customer } from '../customers/customers.samples.ts'
import type { Order } from '../orders/order.ts'
import type { Coupon } from './coupons.samples.ts'

/** A coupon that somebody takes can be used for some days, or until a day that holds for all. */
function claimTimes(createTime: string, { expireType, validDays, validEndTime }: Coupon) {
  const end = expireType === 2 ? validEndTime! : timeText(Date.parse(createTime) + validDays * 86_400_000)
  return { createTime, expireTime: `${end.slice(0, 10)} 23:59:59` }
}

const [toUse, used, expired] = [0, 1, 2]

/** As it stands now: a coupon expires without anybody touching it. */
export const couponClaimStatus = ({ status, expireTime }: { status: number; expireTime: string }): number =>
  status === toUse && expireTime <= timeText() ? expired : status

/** Who has which coupon: to be used, used for an order, or expired. */
export function sampleCouponUsers(coupons: Coupon[], customers: Customer[], orders: Order[]) {
  const id = sampleIdGenerator('couponuser')
  return coupons.flatMap((coupon, place) =>
    customers
      .filter((customer) => [customer.shopId, customer.tenantId].includes(coupon.belongId))
      .map((customer, index) => {
        const order =
          (place + index) % 5 === 4 && orders.find((one) => one.userId === customer.id && one.isPay === '1')
        // Regular customers have let some expire.
        const isOld = (place + index) % 7 === 5 && customer.createTime < timeDaysAgo(60, 0)
        const day = pseudoRandom(index, 20) + (isOld ? 35 : 0)
        const taken = claimTimes(timeDaysAgo(day, 0.9 - 0.02 * place), coupon)
        return {
          id: id(),
          couponId: coupon.id,
          userId: customer.id,
          status: order ? used : couponClaimStatus({ status: toUse, ...taken }),
          usedOrderInfoId: order ? order.id : '',
          giftSourceId: '',
          ...taken,
        }
      }),
  )
}

/** Gives a customer coupons from the stock. `giftSourceId` names the card or order that they come with, if any. */
export function giveCoupon(
  { coupons, couponUsers }: Store,
  couponId: string,
  userId: string,
  count = 1,
  giftSourceId = '',
) {
  const coupon = coupons.get(couponId)
  // What was promised or bought is given, also when no more can be taken.
  coupon.allStock = Math.max(0, coupon.allStock - count)
  coupon.receivedCount += count
  for (let copy = 0; copy < count; copy++)
    couponUsers.add({
      ...{ couponId, userId, status: toUse, usedOrderInfoId: '', giftSourceId },
      ...claimTimes(timeText(), coupon),
    })
}

export const usedGiftCoupons = ({ couponUsers }: Store, giftSourceId: string) =>
  couponUsers.rows.filter((one) => one.giftSourceId === giftSourceId && one.status === used)

/** What has been used is gone, and past its date should its order come to nothing. */
export function takeBackGiftCoupons(store: Store, giftSourceId: string): void {
  const { coupons, couponUsers } = store
  for (const one of usedGiftCoupons(store, giftSourceId)) one.expireTime = one.createTime
  const left = couponUsers.rows.filter((one) => one.giftSourceId === giftSourceId && one.status !== used)
  for (const { id, couponId } of left) {
    couponUsers.remove(id)
    const coupon = coupons.get(couponId)
    coupon.allStock++
    coupon.receivedCount--
  }
}

/** A coupon that pays for an order pays for no other one. */
export function redeemCoupon({ coupons, couponUsers }: Store, claimId: string, orderId: string): void {
  const { couponId } = couponUsers.change({ id: claimId, status: used, usedOrderInfoId: orderId })
  coupons.get(couponId).usedCount++
}

/** The coupons of an order that has come to nothing can be used again, as long as they hold. */
export function returnCouponsOfOrder({ coupons, couponUsers }: Store, orderId: string): void {
  const paying = couponUsers.rows.filter((one) => one.usedOrderInfoId === orderId)
  for (const { id, couponId } of paying) {
    couponUsers.change({ id, status: toUse, usedOrderInfoId: '' })
    coupons.get(couponId).usedCount--
  }
}

/** The coupons that customers hold. */
export const couponClaimEndpoints: EndpointGroup = (api, store) => {
  const { coupons, couponUsers, customers } = store

  /**
   * Who holds the coupon `id`; without it what a customer has of a shop's coupons and of the platform's, or what all the
   * shop's customers have.
   */
  api.get('/mall/coupon/new/page/user', ({ query: { id, shopId, ...query } }) => {
    const held = couponUsers.rows.map((one) => {
      const { nickName: userName, headimgUrl } = customers.get(one.userId)
      const couponInfoNewVo = coupons.get(one.couponId)
      return { ...one, status: String(couponClaimStatus(one)), userName, headimgUrl, couponInfoNewVo }
    })
    return paginate(
      held.filter(({ couponId, userId, couponInfoNewVo: { belongFlag, belongId } }) => {
        if (!id && belongFlag === 1) return query.userId || customers.get(userId).shopId === shopId
        if (!id) return belongId === shopId
        return couponId === id && canAccess(belongFlag === 1 ? customers.get(userId) : { shopId: belongId })
      }),
      query,
    )
  })
  api.post<{ publishCouponToSpecUserDtos: { couponId: string; count: number }[]; userId: string }>(
    '/mall/CouponUserNew/publishCouponsToSpecUser',
    ({ body: { publishCouponToSpecUserDtos: given, userId } }) => {
      const { id } = customers.get(userId)
      if (!given.length) refuse('请选择优惠券')
      const wanted = given.map(({ couponId, count }) => ({
        coupon: coupons.getIfAllowed(couponId),
        count: Number(count),
      }))
      for (const { coupon, count } of wanted) {
        if (!(count > 0)) refuse('请输入赠送数量')
        if (!coupon.enabled) refuse(`优惠券“${coupon.name}”已作废`)
        if (count > coupon.allStock) refuse(`优惠券“${coupon.name}”库存不足`)
      }
      for (const { coupon, count } of wanted) giveCoupon(store, coupon.id, id, count)
    },
  )
}
