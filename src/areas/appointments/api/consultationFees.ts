import { scriptRequest } from '@/api/clients/signed'
import type { ScriptReply } from '@/api/reply'
import type { Code, Switch } from '@/common/codes'

const admin = { httpMethod: 'POST', route: '/php/router/admin' } as const
const reading = { ...admin, writes: false }

/** Whether the shop's technicians may change what their consultations cost. */
export interface CurrentConsultationFeePermission {
  is_change: Switch
}

/** Only reads it, whatever its name says. */
export const changeConfig = (owner: {
  user_id?: string
  shop_id?: string
}): Promise<ScriptReply<Partial<CurrentConsultationFeePermission> | null>> =>
  scriptRequest('appoint.changeConfig', owner, reading)

/** What a technician's consultations cost. */
export interface ConsultationFee {
  /** The technician's account. */
  subject_id: string
  real_name: string
  /** In yuan. */
  price: Code | null
  /** Whether the technician may change it. */
  is_change?: Code
  is_close?: Switch
}

export const getAppointTechnicianList = (fields: {
  page?: number
  limit?: number
  user_id?: string
  shop_id?: string
}): Promise<ScriptReply<{ list?: ConsultationFee[] | null; count?: Code } | null>> =>
  scriptRequest(
    'appoint.getAppointTechnicianList',
    fields,
    // The shop sees those of all, and names nobody.
    { ...reading, keepUser: Boolean(fields.user_id) },
  )

export interface ConsultationFeePayload {
  price: Code
  user_id: string
  is_close: 0 | 1
}

export const changeAppintmentPrice = (consultationFees: {
  params: ConsultationFeePayload[]
  /** 1 for the shop, 0 for a technician. */
  is_super: 0 | 1
  is_change?: 0 | 1
  user_id?: string
  shop_id?: string
}) => scriptRequest('Appoint.changeAppintmentPrice', consultationFees, admin)
