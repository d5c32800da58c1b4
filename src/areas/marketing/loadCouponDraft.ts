import { loadWholeList } from '@/api/pagedLists'
import { ReplyError } from '@/api/reply'
import { is } from '@/common/codes'
import { couponSpu, getCouponDetail } from './api/coupons'
import { toCouponDraft } from './records/couponDraft'
import type { CouponDraft } from './records/couponDraft'

/** Loads a coupon for the editor. Fails if the coupon or its goods fail to load, because saving replaces the whole coupon. */
export async function loadCouponDraft(id: string): Promise<CouponDraft | null> {
  const [coupon, goods] = await Promise.all([getCouponDetail(id), loadCouponGoods(id)])
  // Saving would make a void coupon valid again, so void coupons can't be edited.
  if (is(coupon?.enabled, 0)) throw new ReplyError('此优惠券已作废')
  return coupon ? toCouponDraft(coupon, goods) : null
}

/** Returns all goods of a coupon, or undefined if the response contains no list. */
async function loadCouponGoods(couponId: string) {
  let hasList = false
  const goods = await loadWholeList(async (page) => {
    const reply = await couponSpu({ couponId, ...page })
    hasList ||= Boolean(reply.data?.records)
    return reply
  })
  return hasList ? goods : undefined
}
