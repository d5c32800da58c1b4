import { table } from '../../frame/rows.ts'
import type { Store } from '../../store.ts'
import { sampleCouponUsers } from './claims.ts'
import { sampleCoupons } from './coupons.samples.ts'
import { completePromotion, samplePromotions } from './promotions.ts'

export const coupons = ({ sellers }: Store) => table(sampleCoupons(sellers))
export const couponUsers = ({ coupons, customers, orders }: Store) =>
  table(sampleCouponUsers(coupons.rows, customers.rows, orders.rows))
export const promotions = (store: Store) =>
  table(samplePromotions(store.sellers, store.goods.rows), (activity) => completePromotion(activity, store))
