import { restRequest } from '@/api/clients/rest'
import type { ReplyEnvelope } from '@/api/reply'

interface EnterpriseWechatLogin {
  code: string
}

/** Tells the back end who the user is there, by the code of its login. */
export const getCustomCode = (data: EnterpriseWechatLogin): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/wxwork/code2Session', data })
