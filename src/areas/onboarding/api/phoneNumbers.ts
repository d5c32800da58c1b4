import { guestRequest } from '@/api/clients/guest'
import type { ReplyEnvelope } from '@/api/reply'

/** Sends an SMS code to whoever applies without an account. */
export const sendMsg = (data: { phone: string }): Promise<ReplyEnvelope<boolean>> =>
  guestRequest({
    url: '/upms/phone/sendMsg',
    method: 'POST',
    data,
  })

/** How many accounts use this phone already. */
export const getCount = (data: { phone: string }): Promise<ReplyEnvelope<number>> =>
  guestRequest({ url: '/upms/user/count', data })
