/*
 * Sends the same appointment query with the user's own tenant and with a foreign one, and tells
 * the two outcomes apart by the message.
 */
import { expect, test, vi } from 'vitest'
import { startBackEnd } from '../../../../tests/backend'

const back = startBackEnd()

test('sends the request for the appointment list without a signature', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  const { tenantId } = await back.signIn('owner')
  const { getAppointmentList } = await import('./appointmentList')
  const ask = (tenant_id: string) =>
    getAppointmentList({ method: 'a.b', tenant_id, page: 1, limit: 10, order_id: undefined })
  // Complaining about the method means that the tenant was accepted.
  expect(await ask(tenantId)).toMatchObject({ message: 'a.b 不存在' })
  expect(await ask('1')).toMatchObject({ message: '租户不存在或无权访问' })
})
