import { guestRequest } from '@/api/clients/guest'
import type { ScriptReply } from '@/api/reply'
import { config } from '@/config'

/** Several pictures go as their addresses, joined by commas. */
export interface TechnicianApplication {
  picture: string
  /** 1 is male, 0 female. */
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
  /** The phone number again. */
  temp_account: string
  temp_secret: string
  /** The consumer account that was last signed in on this phone. */
  add_user_id?: string
}

/** Says in `message` whether the application is new; `code` is 0 either way. */
export const handleAppointTechnician = (
  newApplication: TechnicianApplication,
): Promise<ScriptReply<unknown>> =>
  guestRequest({
    url: '/php/router/rest',
    method: 'POST',
    data: { method: 'appoint.handleAppointTechnician', tenant_id: config.tenant_id, params: newApplication },
  })
