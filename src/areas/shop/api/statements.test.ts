/*
 * Takes one settlement statement through the requests of a shop owner: find it in the list,
 * compare its orders with the number in the list, then confirm it twice.
 */
import { expect, test } from 'vitest'
import { startBackEnd } from '../../../../tests/backend'

const back = startBackEnd()

test('shows the orders of a settlement statement, and lets the shop owner confirm it only once', async () => {
  const api = await import('./statements')
  await back.signIn('owner')
  const page = { current: 1, size: 20 }
  // The comparison is strict, so a status stored as the number 2 wouldn't be found.
  const open = (await api.getOrderStatementPage(page)).data.records.find((one) => one.applyStatus === '2')!
  expect((await api.getOrderStatementDetail(open.id)).data?.orders).toHaveLength(open.orderNum!)
  const invoice = [{ response: { link: '/invoice.png' } }]
  const answer = { orderStatementId: open.id, isConfirm: true, invoice }
  expect(await api.orderStatementConfirm(answer)).toMatchObject({ code: 0 })
  // Depends on the call before it: the same answer is refused once the statement is confirmed.
  expect(await api.orderStatementConfirm(answer)).toMatchObject({ code: 1 })
  expect((await api.getOrderStatementFinishListPage(page)).code).toBe(0)
})
