import { config } from '@/config'
import { send } from '@/platform/http'
import { ask, isQuiet } from './ask'
import { getUser } from '@/store/service'
import { replyIn } from './reply'
import { getStoreId } from './util/signed'

/** `message` under "/das" and `msg` under "/dis" are empty on success. */
export interface DistributionReply<Data = unknown> {
  code: number
  message?: string
  msg?: string
  data: Data
}

interface Call {
  /** Begins with "/das" or "/dis". */
  url: string
  method?: 'GET' | 'POST'
  data?: object
}

/** The distribution and asset service. Any answer is handed over. */
export async function askDistribution<Data>({ url, method, data }: Call, uid: string | undefined) {
  const answer = await ask({ writes: method === 'POST', quiet: isQuiet() }, () =>
    send<DistributionReply<Data>>({
      url: config.dasDomain + url,
      method,
      data,
      headers: { site: getStoreId(), 'Content-Type': 'application/json', uid },
    }),
  )
  return replyIn(answer)
}

/** In the name of the signed-in user; callers test `code`. */
export const requestDisApi = <Data>(call: Call) => askDistribution<Data>(call, getUser()?.id)
