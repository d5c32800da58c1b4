import { requestPHP } from '@/api/util/admin'
import type { TechnicianRecord } from '../records/technicianProfile'

export const getAppointTechnician = (fields: { bind_user_id?: string }) =>
  requestPHP<TechnicianRecord | null>('appoint.getAppointTechnician', fields, {
    httpMethod: 'POST',
    writes: false,
  })

export const handleAppointTechnician = (fields: { params: object; shop_id?: string }) =>
  requestPHP('Appoint.handleAppointTechnician', fields, { httpMethod: 'POST' })
