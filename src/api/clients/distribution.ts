import { config } from '@/config'
import { toast } from '@/platform/dialogs'
import { sendHttpRequest } from '@/platform/http'
import { consumerAccount } from '@/store/records'
import { getUser } from '@/store/service'
import { ReplyError, readReply } from '../reply'
import { createClient } from './createClient'
import type { RequestFeedback } from './createClient'
import { getStoreId } from './signed'

/** `message` under "/das" and `msg` under "/dis" are empty on success. */
export interface DistributionReply<Data = unknown> {
  code: number
  message?: string
  msg?: string
  data: Data
}

interface Call extends RequestFeedback {
  /** Begins with "/das", for assets, or "/dis". */
  url: string
  /** Sent by POST; without it the call only reads. */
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

/** The distribution and asset service, in the name of the signed-in user; callers test `code`. */
export const distributionRequest = <Data>(url: string): Promise<DistributionReply<Data>> =>
  client<DistributionReply<Data>>({ url })

const walletClient = createClient<Call>({
  send: createSender(() => consumerAccount().id),
  parse(answer, { url }) {
    const reply = readReply(answer) as DistributionReply
    const refusal = url.startsWith('/das') ? reply.message : reply.msg
    if (refusal === '') return reply.data
    // Without a word nobody knows whether it was done.
    throw new ReplyError(refusal, reply, refusal ? undefined : answer.statusCode)
  },
  createErrorDialog(failure, { data }) {
    if (!(failure instanceof ReplyError)) return data ? undefined : () => toast('未知错误')
    return failure.statusCode ? undefined : () => toast(failure.message)
  },
})

/**
 * The same service for the wallet and the agents: in the name of the user's consumer account. It hands over the data alone; a
 * refusal is shown, and ends the call.
 */
export const walletRequest = <Data>(url: string, data?: object): Promise<Data> =>
  walletClient<Data>({ url, data, writes: Boolean(data) })
