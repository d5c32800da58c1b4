import type { EndpointGroup } from '../../api.ts'
import { canAccess, paginate } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { timeDaysAgo, sampleIdGenerator, pseudoRandom, timeText } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import type { Customer } from '../customers/customers.samples.ts'
import type { Order } from '../orders/order.ts'
import type { Coupon } from './coupons.samples.ts'

/**
 * Returns the times at which a coupon was claimed and expires. Coupons expire after some days or on a fixed date (expire type 2).
 */
function claimTimes(createTime: string, { expireType, validDays, validEndTime }: Coupon) {
  const end = expireType === 2 ? validEndTime! : timeText(Date.parse(createTime) + validDays * 86_400_000)
  return { createTime, expireTime: `${end.slice(0, 10)} 23:59:59` }
}

const [toUse, used, expired] = [0, 1, 2]

/**
 * Returns the current status of a claimed coupon. 0: usable, 1: used, 2: expired. Checks the date, because the stored status
 * doesn't change when a coupon expires.
 */
export const couponClaimStatus = ({ status, expireTime }: { status: number; expireTime: string }): number =>
  status === toUse && expireTime <= timeText() ? expired : status

/** Creates the coupons that sample customers have claimed. Some are usable, some used and some expired. */
export function sampleCouponUsers(coupons: Coupon[], customers: Customer[], orders: Order[]) {
  const id = sampleIdGenerator('couponuser')
  return coupons.flatMap((coupon, place) =>
    customers
      .filter((customer) => [customer.shopId, customer.tenantId].includes(coupon.belongId))
      .map((customer, index) => {
        const order =
          (place + index) % 5 === 4 && orders.find((one) => one.userId === customer.id && one.isPay === '1')
        // Gives some customers an older coupon, so that the sample data also contains expired coupons.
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

/**
 * Gives coupons to a customer. `giftSourceId` says where the coupons come from: the id of the order or member card, or "<customer
 * id>-<level id>" for a member level.
 */
export function giveCoupon(
  { coupons, couponUsers }: Store,
  couponId: string,
  userId: string,
  count = 1,
  giftSourceId = '',
) {
  const coupon = coupons.get(couponId)
  // Coupons from orders and member cards are given out even if the stock is used up, so the stock must not fall below 0.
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

/**
 * Takes back the coupons that a customer got with an order, member card or member level. Unused coupons are deleted. Used coupons
 * are set to expired, so that customers can't use them again if the order paid with them is cancelled.
 */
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

/** Marks a claimed coupon as used for an order. */
export function redeemCoupon({ coupons, couponUsers }: Store, claimId: string, orderId: string): void {
  const { couponId } = couponUsers.change({ id: claimId, status: used, usedOrderInfoId: orderId })
  coupons.get(couponId).usedCount++
}

/** Makes the coupons of a cancelled order usable again, unless they have expired. */
export function returnCouponsOfOrder({ coupons, couponUsers }: Store, orderId: string): void {
  const paying = couponUsers.rows.filter((one) => one.usedOrderInfoId === orderId)
  for (const { id, couponId } of paying) {
    couponUsers.change({ id, status: toUse, usedOrderInfoId: '' })
    coupons.get(couponId).usedCount--
  }
}

/** Endpoints for coupons that customers have claimed. */
export const couponClaimEndpoints: EndpointGroup = (api, store) => {
  const { coupons, couponUsers, customers } = store

  /**
   * Lists claimed coupons. With `id`: the customers who claimed this coupon, if the user can access them. Without `id`: the
   * coupons of one customer (`userId`) or of all customers of the shop.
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
