/*
 * Loads and saves a technician's profile by signed script requests. Neither names a route, so both
 * rely on the default of `scriptRequest`.
 */
import { scriptRequest } from '@/api/clients/signed'
import type { ScriptReply } from '@/api/reply'
import type { TechnicianProfilePayload, TechnicianRecord } from '../records/technicianProfile'

/**
 * Reads although it uses POST, so `writes: false` has to say so.
 */
export const getAppointTechnician = (fields: {
  bind_user_id?: string
}): Promise<ScriptReply<TechnicianRecord | null>> =>
  scriptRequest('appoint.getAppointTechnician', fields, {
    httpMethod: 'POST',
    writes: false,
  })

interface SavedTechnicianProfile {
  params: TechnicianProfilePayload
  shop_id?: string
}

export const handleAppointTechnician = (profile: SavedTechnicianProfile) =>
  scriptRequest('Appoint.handleAppointTechnician', { ...profile }, { httpMethod: 'POST' })
