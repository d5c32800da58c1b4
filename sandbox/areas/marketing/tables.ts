import { table } from '../../frame/rows.ts'
import type { Store } from '../../store.ts'
import { sampleCouponUsers } from './claims.ts'
import { sampleCoupons } from './coupons.samples.ts'

export const coupons = ({ sellers }: Store) => table(sampleCoupons(sellers))
export const couponUsers = ({ coupons, customers, orders }: Store) =>
  table(sampleCouponUsers(coupons.rows, customers.rows, orders.rows))
