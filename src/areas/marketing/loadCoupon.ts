import { allListed } from '@/api/findListed'
import { Refused } from '@/api/reply'
import { is } from '@/common/codes'
import { couponSpu, getCouponDetail } from './api/coupons'
import { draftOf } from './records/couponDraft'

/** A coupon for the editor. It fails unless all of it has come: a save takes the place of the whole. */
export async function loadCoupon(id: string) {
  const [coupon, goods] = await Promise.all([getCouponDetail(id), goodsOf(id)])
  // A save would put it into effect again.
  if (is(coupon?.enabled, 0)) throw new Refused('此优惠券已作废')
  return coupon ? draftOf(coupon, goods) : null
}

/** Returns all goods of a coupon, or undefined if the back end answers without a list. */
async function goodsOf(couponId: string) {
  let hasList = false
  const goods = await allListed(async (page) => {
    const reply = await couponSpu({ couponId, ...page })
    hasList ||= Boolean(reply.data?.records)
    return reply
  })
  return hasList ? goods : undefined
}
