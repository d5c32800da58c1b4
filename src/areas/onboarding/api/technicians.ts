import { guestRequest } from '@/api/clients/guest'
import type { ReplyEnvelope, ScriptReply } from '@/api/reply'
import { config } from '@/config'

/** Application of a technician. Fields with several pictures contain their addresses, joined by commas. */
export interface TechnicianApplication {
  picture: string
  /** 0: female, 1: male. */
  gender: 0 | 1
  age: string
  province_code: string
  province_name: string
  city_code: string
  city_name: string
  district_code: string
  district_name: string
  discription: string
  shop_id: string
  shop_name: string
  phone_tel: string
  profession_picture: string
  contact_name: string
  contact_tel: string
  real_name: string
  identity_card: string
  identity_card_picture: string
  /** Username of the future account, which is the phone number. */
  temp_account: string
  temp_secret: string
  /** Id of the consumer account that belongs to the user who last signed in on this phone. */
  add_user_id?: string
}

/** Loads the shops that accept technicians. Applicants have no account yet, so the request needs no login. */
export const getShopsForTechnicians = (): Promise<ReplyEnvelope<{ id: string; name: string }[]>> =>
  guestRequest({ url: config.endpoints.openShops, quiet: true })

/**
 * Sends a technician's application. The response's `code` is always 0. Only `message` tells whether the technician had already
 * applied.
 */
export const handleAppointTechnician = (
  newApplication: TechnicianApplication,
): Promise<ScriptReply<unknown>> =>
  guestRequest({
    url: '/php/router/rest',
    method: 'POST',
    data: { method: 'appoint.handleAppointTechnician', tenant_id: config.tenant_id, params: newApplication },
  })
