import { guestRequest } from '@/api/clients/guest'
import type { ReplyEnvelope } from '@/api/reply'

/** Sends an SMS code to a person who applies without an account. */
export const sendMsg = (data: { phone: string }): Promise<ReplyEnvelope<boolean>> =>
  guestRequest({
    url: '/upms/phone/sendMsg',
    method: 'POST',
    data,
  })

/** Loads the number of accounts that use this phone number. */
export const getCount = (data: { phone: string }): Promise<ReplyEnvelope<number>> =>
  guestRequest({ url: '/upms/user/count', data })
