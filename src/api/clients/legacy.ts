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

/** Response of the legacy back end. `status` 0: success, 999: the user's identity has already been verified. */
export interface LegacyReply<Data = unknown> {
  status: number
  msg?: string
  data: Data
}

/** Parses a response of the legacy back end, which contains the actual response as JSON text in `resulet`. */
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
  /** Whether the request changes data. By default, true for POST and false for GET. */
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

/** Sends a signed request to the legacy back end. Callers have to check `status`, because a refused request doesn't throw. */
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

/**
 * Throws if the legacy back end has refused a request. The code that loads lists and records only notices errors in `code`, but
 * this back end reports them in `status`.
 */
export async function checkLegacyReply<Data>(
  pendingReply: Promise<LegacyReply<Data>>,
): Promise<LegacyReply<Data>> {
  const reply = await pendingReply
  if (reply.status !== 0) throw new ReplyError(reply.msg, reply)
  return reply
}
