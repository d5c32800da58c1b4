import { toast } from '@/platform/dialogs'
import type { Failure } from '@/platform/failure'
import { userInfo } from '@/store/records'
import { isSilent } from '../ask'
import { askDistribution } from '../distribution'
import { Refused, told } from '../reply'

/**
 * The distribution service for the wallet and the agents: in the name of the user's consumer account. It hands over the
 * data alone; a refusal is shown, and ends the call.
 */
async function dataOf<Data>(
  prefix: '/das' | '/dis',
  path: string,
  method?: 'POST',
  data?: object,
): Promise<Data> {
  const isUntold = isSilent()
  const reply = await askDistribution<Data>({ url: prefix + path, method, data }, userInfo().id)
  const refusal = prefix === '/das' ? reply?.message : reply?.msg
  if (refusal === '') return reply.data
  // Without a word nobody knows whether it was done.
  if (!refusal) throw new Refused(refusal, reply, 200)
  if (isUntold) throw new Refused(refusal, reply)
  toast(refusal)
  throw told(new Refused(refusal, reply))
}

function tellingFailures<Data>(ask: () => Promise<Data>): Promise<Data> {
  const isUntold = isSilent()
  return ask().catch((failure: Failure) => {
    if (failure instanceof Refused || isUntold) throw failure
    toast('未知错误')
    throw told(failure)
  })
}

export const requestDisApi = <Data>(path: string, data?: object, method?: 'POST') =>
  dataOf<Data>('/das', path, method, data)

export const requestApiGet = <Data>(path: string) => tellingFailures(() => dataOf<Data>('/das', path))

export const requestApiGetAfter = <Data>(path: string) => tellingFailures(() => dataOf<Data>('/dis', path))
