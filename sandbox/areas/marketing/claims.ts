import type { Part } from '../../app.ts'
import { refuse } from '../../frame/refusal.ts'
import { paged } from '../../frame/rows.ts'
import { daysAgo, idsOf, spread, timeText } from '../../frame/values.ts'
import type { Customer } from '../customers/customers.samples.ts'
import type { Coupon } from './coupons.samples.ts'

/** A coupon that somebody takes can be used for some days, or until a day that holds for all. */
function takenAt(createTime: string, { expireType, validDays, validEndTime }: Coupon) {
  const end = expireType === 2 ? validEndTime! : timeText(Date.parse(createTime) + validDays * 86_400_000)
  return { createTime, expireTime: `${end.slice(0, 10)} 23:59:59` }
}

/** Who has which coupon: to be used (0), used (1) or expired (2). */
export function sampleCouponUsers(coupons: Coupon[], customers: Customer[]) {
  const id = idsOf('couponuser')
  return coupons.flatMap((coupon, place) =>
    customers
      .filter((customer) => [customer.shopId, customer.tenantId].includes(coupon.belongId))
      .map((customer, index) => ({
        id: id(),
        couponId: coupon.id,
        userId: customer.id,
        status: (place + index) % 5 === 4 ? 1 : 0,
        ...takenAt(daysAgo(spread(index, 20), 0.5), coupon),
      })),
  )
}

/** The coupons that customers hold. */
export const claims: Part = (api, { coupons, couponUsers, customers }) => {
  /** What a customer has of a shop's coupons and of the platform's. */
  api.get('/mall/coupon/new/page/user', ({ query: { shopId, ...query } }) => {
    const held = couponUsers.rows.map((one) => ({ ...one, couponInfoNewVo: coupons.get(one.couponId) }))
    return paged(
      held.filter(({ couponInfoNewVo: { belongFlag, belongId } }) => belongFlag === 1 || belongId === shopId),
      query,
    )
  })
  api.post<{ publishCouponToSpecUserDtos: { couponId: string; count: number }[]; userId: string }>(
    '/mall/CouponUserNew/publishCouponsToSpecUser',
    ({ body: { publishCouponToSpecUserDtos: given, userId } }) => {
      const { id } = customers.get(userId)
      if (!given.length) refuse('请选择优惠券')
      const wanted = given.map(({ couponId, count }) => ({
        coupon: coupons.get(couponId),
        count: Number(count),
      }))
      for (const { coupon, count } of wanted) {
        if (!(count > 0)) refuse('请输入赠送数量')
        if (count > coupon.allStock) refuse(`优惠券“${coupon.name}”库存不足`)
      }
      for (const { coupon, count } of wanted) {
        coupon.allStock -= count
        for (let copy = 0; copy < count; copy++)
          couponUsers.add({
            couponId: coupon.id,
            userId: id,
            status: 0,
            ...takenAt(timeText(), coupon),
          })
      }
    },
  )
}
