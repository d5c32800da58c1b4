import { beforeAll, expect, test } from 'vitest'
import { startBackEnd } from '../../../../tests/backend'

const back = startBackEnd()

let api: typeof import('./agentTags')
beforeAll(async () => void (api = await import('./agentTags')))

test('adds the same tag to a customer only once', async () => {
  const { userId = '' } = await back.signIn('owner')
  const tags = async () => (await api.getUsertagList({ userId })).data.records
  const before = await tags()
  const tag = (await api.getUsertagList({ size: 9999 })).data.records.at(-1)!
  for (let time = 0; time < 2; time++) await api.setUsertagrelation({ userId, tagId: tag.id })
  expect(await tags()).toEqual([...before, tag])
  expect(await api.setUsertagrelation({ userId, tagId: '1' })).toMatchObject({ code: 1 })
})
