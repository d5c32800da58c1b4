/*
 * Checks two lookups against the test back end: the phone number of a meal order's courier,
 * together with the courier companies, and the paging of a technician's consultations. Both tests
 * sign in first and use data of that account.
 */
import { expect, test } from 'vitest'
import { startBackEnd, loadRecords } from '../../../../tests/backend'

const back = startBackEnd()

test('returns the phone number of the courier who delivers a meal order', async () => {
  const { getMotormanInfo, orderlogistics } = await import('./delivery')
  await back.signIn('caterer')
  const [order] = await loadRecords<{ deliveryOrderSn: string }>('/mall/orderinfo/page', {
    orderType: 7,
    status: 2,
  })
  expect(await getMotormanInfo({ order_sn: order!.deliveryOrderSn })).toMatchObject({
    status: 0,
    data: { phone: '13800000005' },
  })
  expect((await orderlogistics()).data).toContainEqual(expect.objectContaining({ companyCode: 'SF' }))
})

test("returns a technician's paid consultations page by page", async () => {
  const { serviceOrderList } = await import('./consultations')
  const { id } = await back.signIn('worker')
  // Page 2 of 13 consultations at 10 per page holds the remaining 3, and the array pattern also
  // checks that length.
  expect((await serviceOrderList({ technician_user_id: id, page: 2, limit: 10 })).data).toMatchObject({
    count: 13,
    list: [{ id: expect.stringMatching(/^\d{19}$/) }, {}, {}],
  })
})
