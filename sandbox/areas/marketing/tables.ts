/*
 * Creates the tables for coupons, claimed coupons and promotions from sample data. The tables they
 * read from the store, such as coupons for the claims, must exist first.
 */
import { createTable } from '../../framework/createTable.ts'
import type { Store } from '../../store.ts'
import { sampleCouponUsers } from './claims.ts'
import { sampleCoupons } from './coupons.samples.ts'
import { checkPromotion, samplePromotions } from './promotions.ts'

export const createCouponsTable = ({ sellers }: Store) => createTable(sampleCoupons(sellers))
export const createCouponUsersTable = ({ coupons, customers, orders }: Store) =>
  createTable(sampleCouponUsers(coupons.rows, customers.rows, orders.rows))
/**
 * The check keeps a reference to the store, because it looks up goods and shops whenever it runs.
 */
export const createPromotionsTable = (store: Store) =>
  createTable(samplePromotions(store.sellers, store.goods.rows), (activity) =>
    checkPromotion(activity, store),
  )
