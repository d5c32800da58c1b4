import { config } from '@/config'
import { toast } from '@/platform/dialogs'
import { sendHttpRequest } from '@/platform/http'
import { consumerAccount } from '@/store/records'
import { getUser } from '@/store/service'
import { ReplyError, readReply } from '../reply'
import { createClient } from './createClient'
import type { RequestFeedback } from './createClient'
import { getStoreId } from './signed'

/**
 * Response of the service for commissions and points. An empty error message means success. The message is in `message` for URLs
 * under "/das", and in `msg` for URLs under "/dis".
 */
export interface DistributionReply<Data = unknown> {
  code: number
  message?: string
  msg?: string
  data: Data
}

interface Call extends RequestFeedback {
  /** Path that begins with "/das" (assets such as points) or "/dis" (commissions). */
  url: string
  /** Body of the request. A request with a body is a POST and changes data. A request without a body is a GET. */
  data?: object
}

const createSender =
  (uid: () => string | undefined) =>
  ({ url, data }: Call) =>
    sendHttpRequest({
      url: config.dasDomain + url,
      method: data && 'POST',
      data,
      headers: { site: getStoreId(), 'Content-Type': 'application/json', uid: uid() },
    })

const client = createClient<Call>({ send: createSender(() => getUser()?.id) })

/**
 * Sends a request to the service for commissions and points. Callers have to check `code`, because a refused request doesn't
 * throw.
 */
export const distributionRequest = <Data>(url: string): Promise<DistributionReply<Data>> =>
  client<DistributionReply<Data>>({ url })

const walletClient = createClient<Call>({
  send: createSender(() => consumerAccount().id),
  parse(answer, { url }) {
    const reply = readReply(answer) as DistributionReply
    const refusal = url.startsWith('/das') ? reply.message : reply.msg
    if (refusal === '') return reply.data
    // Without an error message, the request may have succeeded. In this case, the error gets a status code, so that it doesn't
    // count as a refusal.
    throw new ReplyError(refusal, reply, refusal ? undefined : answer.statusCode)
  },
  createErrorDialog(failure, { data }) {
    if (!(failure instanceof ReplyError)) return data ? undefined : () => toast('未知错误')
    return failure.statusCode ? undefined : () => toast(failure.message)
  },
})

/**
 * Sends a request about wallets or agents, with the id of the user's consumer account. Returns the response's data. If the back
 * end refuses, shows its error message and throws.
 */
export const walletRequest = <Data>(url: string, data?: object): Promise<Data> =>
  walletClient<Data>({ url, data, writes: Boolean(data) })
