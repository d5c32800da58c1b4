import { parseJsonWithLongIds } from '@/common/json'
import { config } from '@/config'
import { sendHttpRequest } from '@/platform/http'
import { storedLegacyLogin } from '@/store/records'
import { parseStatusCodes, ReplyError, readReply } from '../reply'
import { createClient } from './createClient'
import type { RequestFeedback } from './createClient'
import type { Fields } from './signature'
import {
  removeLegacyLoginIfEnded,
  formContentType,
  getStoreId,
  withSignature,
  currentSecondInMilliseconds,
} from './signed'

/** `status` 0 is success, 999 a real-name check that is done already. */
export interface LegacyReply<Data = unknown> {
  status: number
  msg?: string
  data: Data
}

/** The answers of the legacy back end carry the reply as text. */
export function parseLegacy<Reply>(body: unknown): Reply {
  const { resulet } = Object(body) as { resulet?: string }
  try {
    return parseStatusCodes(resulet ? parseJsonWithLongIds(resulet) : body) as Reply
  } catch {
    throw new ReplyError('服务器返回的数据有误，请稍后重试', body)
  }
}

interface Options {
  httpMethod?: 'GET' | 'POST'
  /** Whether it changes something, where the method doesn't tell. */
  writes?: boolean
}

const client = createClient<RequestFeedback & { url: string; fields: Fields; httpMethod: 'GET' | 'POST' }>({
  send: ({ url, fields, httpMethod }) =>
    sendHttpRequest({
      url,
      topic: /act=\w+/.exec(url)?.[0],
      method: httpMethod,
      data: {
        ...withSignature({ ...fields, newSas: 1, t: currentSecondInMilliseconds() }),
        store_id: getStoreId(),
        tenant_id: fields.tenant_id ?? getStoreId(),
      },
      headers: {
        storeid: getStoreId(),
        'Content-Type': formContentType,
        ...storedLegacyLogin().user_token_list,
      },
    }),
  parse: (answer) => removeLegacyLoginIfEnded(readReply({ ...answer, data: parseLegacy(answer.data) })),
})

/** The legacy back end, which takes signed forms. Every answer is handed over, the caller tests it. */
export const legacyRequest = <Reply = LegacyReply>(
  url: string,
  fields: Fields = {},
  { httpMethod = 'GET', writes = httpMethod === 'POST' }: Options = {},
): Promise<Reply> => client<Reply>({ writes, url, fields, httpMethod })

const legacyUrl = (app: string, act: string) => `${config.basePath}/newapi/index.php?app=${app}&act=${act}`

export const legacyUrlTable = {
  my_coin: legacyUrl('coin', 'my_coin'),
  ORDERMSG_LIST: legacyUrl('order', 'list'),
  GET_INVOICE_APPLY_LIST: legacyUrl('orderInvoice', 'list'),
  GET_ZIXUN_LIST: config.basePath + config.endpoints.community,
}

/** The same reply, if it is a success: lists and records know refusals by another field. */
export async function checkLegacyReply<Data>(
  pendingReply: Promise<LegacyReply<Data>>,
): Promise<LegacyReply<Data>> {
  const reply = await pendingReply
  if (reply.status !== 0) throw new ReplyError(reply.msg, reply)
  return reply
}
