import { expect, test } from 'vitest'
import { sampleIdGenerator } from '../../../../sandbox/framework/values.ts'
import { startBackEnd } from '../../../../tests/backend'

const back = startBackEnd()

test('loads a form that a customer has filled in', async () => {
  const { getFormDetail } = await import('./forms')
  await back.signIn('owner')
  const { data } = await getFormDetail(sampleIdGenerator('remarkgroupuserecord')())
  expect(data[0]).toMatchObject({ name: '紧急程度', type: 4 })
})
