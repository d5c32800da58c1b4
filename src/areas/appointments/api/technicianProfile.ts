import { scriptRequest } from '@/api/clients/signed'
import type { ScriptReply } from '@/api/reply'
import type { TechnicianRecord } from '../records/technicianProfile'

export const getAppointTechnician = (fields: {
  bind_user_id?: string
}): Promise<ScriptReply<TechnicianRecord | null>> =>
  scriptRequest('appoint.getAppointTechnician', fields, {
    httpMethod: 'POST',
    writes: false,
  })

export const handleAppointTechnician = (fields: { params: object; shop_id?: string }) =>
  scriptRequest('Appoint.handleAppointTechnician', fields, { httpMethod: 'POST' })
