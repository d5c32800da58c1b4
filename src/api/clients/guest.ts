import { is } from '@/common/codes'
import { config } from '@/config'
import { showAlert, toast } from '@/platform/dialogs'
import { markAsShown } from '@/platform/failure'
import { sendHttpRequest } from '@/platform/http'
import { removeUser } from '@/store/service'
import { ReplyError, readReply, messageIn } from '../reply'
import type { ReplyEnvelope } from '../reply'
import { createClient } from './createClient'
import type { RequestFeedback } from './createClient'

interface Call extends Omit<RequestFeedback, 'writes'> {
  url: string
  method?: string
  data?: object
  timeout?: number
  /** Whether the back end should create an account if the phone number doesn't have one yet. */
  createsAccount?: boolean
}

const client = createClient<Call & RequestFeedback>({
  forGuests: true,
  send: ({ url, method, data, timeout, createsAccount }) =>
    sendHttpRequest({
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
  parse(answer, _, { quiet, isSameLogin }) {
    const { statusCode, data } = answer
    if (quiet || !is(statusCode, 401, 426)) return readReply(answer)
    const msg = messageIn(data)
    // Signs the user out, unless the user has signed in again since the request was sent.
    if (isSameLogin()) removeUser()
    toast(msg)
    throw markAsShown(new ReplyError(msg, data, statusCode))
  },
  createErrorDialog(failure) {
    if (!(failure instanceof ReplyError)) return () => showAlert('当前无网络，请刷新重试或者检查网络连接')
    const word = failure.statusCode === 404 ? '' : failure.message
    return () => showAlert(word || '加载失败，请检查手机网络或重新加载')
  },
})

/** Sends a request to the REST back end before the user has signed in. The app's own credential replaces the user's token. */
export const guestRequest = <Result = ReplyEnvelope>(call: Call): Promise<Result> =>
  client<Result>({ ...call, writes: Boolean(call.method && call.method !== 'GET') })
