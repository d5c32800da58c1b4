import { is } from '@/common/codes'
import { config } from '@/config'
import { inform, toast } from '@/platform/dialogs'
import { told } from '@/platform/failure'
import { send } from '@/platform/http'
import { removeUser } from '@/store/service'
import { Refused, replyIn, messageIn } from '../reply'
import type { ReplyEnvelope } from '../reply'
import { createClient } from './createClient'
import type { Waiting } from './createClient'

interface Call extends Omit<Waiting, 'writes'> {
  url: string
  method?: string
  data?: object
  timeout?: number
  /** Creates an account for a phone number that has none. */
  createsAccount?: boolean
}

const client = createClient<Call & Waiting>({
  forGuests: true,
  send: ({ url, method, data, timeout, createsAccount }) =>
    send({
      url: config.basePath + url,
      method,
      data,
      timeout,
      headers: {
        isToken: false,
        Authorization: `Basic ${config.clientCredential}`,
        'Accept-Language': 'zh-CN,zh;q=0.9,en;q=0.8',
        'client-type': 'tenant-app',
        tenant_id: config.tenant_id,
        'tenant-id': config.tenant_id,
        auto_register: createsAccount ? 1 : undefined,
      },
    }),
  judge(answer, _, { quiet, isSameLogin }) {
    const { statusCode, data } = answer
    if (quiet || !is(statusCode, 401, 426)) return replyIn(answer)
    const msg = messageIn(data)
    // Somebody may have signed in since.
    if (isSameLogin()) removeUser()
    toast(msg)
    throw told(new Refused(msg, data, statusCode))
  },
  tell(failure) {
    if (!(failure instanceof Refused)) return () => inform('当前无网络，请刷新重试或者检查网络连接')
    const word = failure.statusCode === 404 ? '' : failure.message
    return () => inform(word || '加载失败，请检查手机网络或重新加载')
  },
})

/** The REST back end for whoever has not signed in: the app names itself, and its tenant. */
export const guestRequest = <Result = ReplyEnvelope>(call: Call) =>
  client<Result>({ ...call, writes: Boolean(call.method && call.method !== 'GET') })
