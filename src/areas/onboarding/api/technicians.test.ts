/*
 * Sends the same application twice to the test back end. Both replies have code 0, so only the
 * message shows that the second one was a repeat.
 */
import { expect, test } from 'vitest'
import { startBackEnd } from '../../../../tests/backend'

startBackEnd()

test('accepts an application from a technician without an account, but only once', async () => {
  const { handleAppointTechnician } = await import('./technicians')
  const application = { phone_tel: '13912345678' } as Parameters<typeof handleAppointTechnician>[0]
  expect(await handleAppointTechnician(application)).toMatchObject({ code: 0, message: '提交成功' })
  expect(await handleAppointTechnician(application)).toMatchObject({ code: 0, message: '已经提交过记录' })
})
