import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'

interface EnterpriseWechatLogin {
  code: string
}

/** Sends a login code of the enterprise messenger to the back end, which uses the code to find the user's messenger account. */
export const getCustomCode = (data: EnterpriseWechatLogin): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/wxwork/code2Session', data })
