import { expect, test } from 'vitest'
import { backEnd } from '../../../../tests/backend'

const back = backEnd()

test('a customer has points, and nobody has written by the enterprise messenger', async () => {
  const { pointsConfigGet, userInfoGet } = await import('./customers')
  const { getCustomCode, getCustomList } = await import('./enterpriseMessenger')
  const { userId = '' } = await back.signIn('owner')
  expect((await userInfoGet(userId)).data).toMatchObject({ id: userId, point: expect.any(Number) })
  expect(await pointsConfigGet()).toMatchObject({ code: 0, data: {} })
  expect((await getCustomList()).data).toEqual([])
  expect(await getCustomCode({ code: '1' })).toMatchObject({ code: 0, data: {} })
})
