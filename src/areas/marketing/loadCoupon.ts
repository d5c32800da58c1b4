import { Refused, taken } from '@/api/reply'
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

/** The back end gives a page of them when it is asked for all. */
async function goodsOf(couponId: string) {
  const first = await taken(couponSpu({ couponId }))
  const rows = first?.records ?? []
  if (!first || !rows.length) return first?.records
  const pages = Math.ceil(Number(first.total) / rows.length)
  const others = Array.from({ length: Math.max(pages - 1, 0) }, (_, at) =>
    taken(couponSpu({ couponId, current: at + 2, size: rows.length })),
  )
  return [first, ...(await Promise.all(others))].flatMap((page) => page?.records ?? [])
}
