/*
 * Checks that an admin can list coupon orders, with an empty status and order type 3, and gets
 * code 0.
 */
import { expect, test } from 'vitest'
import { startBackEnd } from '../../../../tests/backend'

const back = startBackEnd()

test('lists the orders for coupons', async () => {
  await back.signIn('admin')
  const { getCouponOrder } = await import('./couponOrders')
  const reply = await getCouponOrder({ current: 1, size: 10, status: '', orderType: 3 })
  expect(reply).toMatchObject({ code: 0 })
})
