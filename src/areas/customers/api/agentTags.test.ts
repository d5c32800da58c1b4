import { beforeAll, expect, test } from 'vitest'
import { backEnd } from '../../../../tests/backend'

const back = backEnd()

let api: typeof import('./agentTags')
beforeAll(async () => void (api = await import('./agentTags')))

test('who applies with the code from the phone is under review, and can be found by name', async () => {
  const { nickName, phone = '' } = await back.signIn('clerk')
  expect((await api.getAgentApplyStatus()).data).toBeNull()
  const { agent } = (await api.getAgentLeaveList()).data
  const apply = (code: string) =>
    api.useragentapplyrecord({ type: agent![0]!.type, phone, contactName: '陈思思', code, remark: '' })
  expect(await apply('0000')).toMatchObject({ code: 1, msg: '验证码错误或已过期' })
  expect(await apply('1234')).toMatchObject({ code: 0 })
  expect((await api.getAgentApplyStatus()).data).toMatchObject({ status: 0 })

  const name = encodeURIComponent(nickName!)
  const found = await api.getPage(`?current=1&size=10&descs=create_time&nickName=${name}`)
  expect(found.data).toMatchObject({ total: 1, records: [{ phone, nickName }] })
})

test('a customer is tagged once', async () => {
  const { userId = '' } = await back.signIn('owner')
  const tags = async () => (await api.getUsertagList({ userId })).data.records
  const before = await tags()
  const tag = (await api.getUsertagList({ size: 9999 })).data.records.at(-1)!
  for (let time = 0; time < 2; time++) await api.setUsertagrelation({ userId, tagId: tag.id })
  expect(await tags()).toEqual([...before, tag])
  expect(await api.setUsertagrelation({ userId, tagId: '1' })).toMatchObject({ code: 1 })
})
