import { scriptRequest } from '@/api/clients/signed'
import type { ScriptReply } from '@/api/reply'
import type { Code, Switch } from '@/common/codes'

const admin = { httpMethod: 'POST', route: '/php/router/admin' } as const
const reading = { ...admin, writes: false }

/** Response that says whether the shop allows technicians to change their own consultation fees. */
export interface CurrentConsultationFeePermission {
  is_change: Switch
}

/** Reads whether technicians are allowed to change their consultation fees. Despite its name, this request changes nothing. */
export const changeConfig = (owner: {
  user_id?: string
  shop_id?: string
}): Promise<ScriptReply<Partial<CurrentConsultationFeePermission> | null>> =>
  scriptRequest('appoint.changeConfig', owner, reading)

export interface ConsultationFee {
  /** Id of the technician's user account. */
  subject_id: string
  real_name: string
  /** Price in yuan. */
  price: Code | null
  /** Whether the technician is allowed to change the fee. */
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
    // If the request contains no user id, the response contains the fees of all technicians of the shop.
    { ...reading, keepUser: Boolean(fields.user_id) },
  )

export interface ConsultationFeePayload {
  price: Code
  user_id: string
  is_close: 0 | 1
}

export const changeAppintmentPrice = (consultationFees: {
  params: ConsultationFeePayload[]
  /** Who has changed the fees. 1: the shop, 0: a technician. */
  is_super: 0 | 1
  is_change?: 0 | 1
  user_id?: string
  shop_id?: string
}) => scriptRequest('Appoint.changeAppintmentPrice', consultationFees, admin)
