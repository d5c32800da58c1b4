/*
 * Runs a service order through its completion against the test back end: a clerk finds an open
 * order, picks a worker, completes the order and tries again.
 */
import { expect, test } from 'vitest'
import { startBackEnd, loadRecords } from '../../../../tests/backend'

const back = startBackEnd()

test('completes a service order with the chosen worker, and refuses to complete the same order twice', async () => {
  // Imported inside the test because static imports would be evaluated before `startBackEnd()` is
  // called.
  const { getOderListToId, postOrderinfoDone, serviceUserList } = await import('./serviceOrders')
  const { getSelfPickupOrder } = await import('@/areas/orders/api/writeOff')
  const { shopId = '' } = await back.signIn('clerk')
  const [service] = await loadRecords<{ id: string }>('/mall/orderinfo/page', {
    shopId,
    orderType: 2,
    status: 1,
  })
  const staff = (await serviceUserList(shopId)).data!
  expect(staff.map(({ nickName }) => nickName)).toEqual(expect.arrayContaining(['陈思思', '林秀英']))
  const by = { verifyUserId: staff[0]!.id, verifyUserName: staff[0]!.nickName, verifyShopId: shopId }
  expect(await postOrderinfoDone(service!.id, by)).toMatchObject({ code: 0 })
  // The refusal arrives as a reply with code 1, not as an exception, so it can be compared like
  // the success above.
  expect(await postOrderinfoDone(service!.id, by)).toMatchObject({ code: 1, msg: '该订单不能核销' })
  expect(await getOderListToId(service!.id)).toMatchObject({ status: 3 })
  expect((await getSelfPickupOrder({ current: 1, size: 20 })).data.records[0]).toMatchObject({
    items: [{ spuPaymentPrice: expect.any(Number) }],
  })
})
