import { scriptRequest } from '@/api/clients/signed'
import type { TechnicianRecord } from '../records/technicianProfile'

export const getAppointTechnician = (fields: { bind_user_id?: string }) =>
  scriptRequest<TechnicianRecord | null>('appoint.getAppointTechnician', fields, {
    httpMethod: 'POST',
    writes: false,
  })

export const handleAppointTechnician = (fields: { params: object; shop_id?: string }) =>
  scriptRequest('Appoint.handleAppointTechnician', fields, { httpMethod: 'POST' })
