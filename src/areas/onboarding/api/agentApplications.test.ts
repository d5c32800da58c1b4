/*
 * Takes an agent application through its whole course on the test back end, from no application to
 * a record in the finance list. The steps share that back end's state, so their order matters: the
 * status is null only until an application is accepted.
 */
import { expect, test } from 'vitest'
import { startBackEnd } from '../../../../tests/backend'

const back = startBackEnd()

test('accepts an agent application with the right SMS code and finds it by name', async () => {
  const api = await import('./agentApplications')
  const { getAgentLeaveList } = await import('@/areas/customers/api/agentTags')
  const { getPage } = await import('@/areas/finance/api/agentApplications')
  const { nickName, phone = '' } = await back.signIn('clerk')
  expect((await api.getAgentApplyStatus()).data).toBeNull()
  const { agent } = (await getAgentLeaveList()).data
  const apply = (code: string) =>
    api.useragentapplyrecord({ type: agent![0]!.type, phone, contactName: '陈思思', code, remark: '' })
  // A refusal arrives as a resolved reply with code 1, so the test checks the reply instead of a
  // rejection.
  expect(await apply('0000')).toMatchObject({ code: 1, msg: '验证码错误或已过期' })
  expect(await apply('1234')).toMatchObject({ code: 0 })
  expect((await api.getAgentApplyStatus()).data).toMatchObject({ status: 0 })

  const name = encodeURIComponent(nickName!)
  const found = await getPage(`?current=1&size=10&descs=create_time&nickName=${name}`)
  expect(found.data).toMatchObject({ total: 1, records: [{ phone, nickName }] })
})
