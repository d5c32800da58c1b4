/*
 * Signs in an owner at the started back end, then checks the replies to an account lookup and a
 * login code.
 */
import { expect, test } from 'vitest'
import { startBackEnd } from '../../../../tests/backend'

const back = startBackEnd()

test('sends the login code of the enterprise messenger to the back end', async () => {
  // Static imports would be evaluated before `startBackEnd()` is called.
  const { userInfoGet } = await import('./goodsOrders')
  const { getCustomCode } = await import('./enterpriseMessenger')
  const { userId = '' } = await back.signIn('owner')
  expect((await userInfoGet(userId)).data).toMatchObject({ id: userId, point: expect.any(Number) })
  expect(await getCustomCode({ code: '1' })).toMatchObject({ code: 0, data: {} })
})
