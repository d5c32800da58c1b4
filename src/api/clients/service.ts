import { getRealTime } from '@/common/dates'
import { config } from '@/config'
import { sendHttpRequest } from '@/platform/http'
import { getUser } from '@/store/service'
import type { ScriptReply } from '../reply'
import { createClient } from './createClient'
import type { RequestFeedback } from './createClient'
import { withToken } from './renewal'
import { signFields, sortedQuery, withoutSignature } from './signature'
import type { Fields } from './signature'

interface Options {
  httpMethod?: 'GET' | 'POST'
  /** `admin` and `service` together select the URL path of the request. `routers` contains the paths. */
  admin?: boolean
  service?: boolean
  /** Whether the request changes data. By default, true for POST and false for GET. */
  writes?: boolean
}

/**
 * URL paths for requests about bookings, courses and work orders. The keys are the values of the options `admin` and `service`,
 * e.g. "true,false" for `admin: true, service: false`.
 */
const routers = {
  'false,false': '/work/router/rest',
  'false,true': '/php/router/rest',
  'true,false': '/php/router/admin',
  'true,true': '/php/router/service',
}

const client = createClient<RequestFeedback & { method: string; data: Fields; options: Options }>({
  send: ({ method, data, options: { httpMethod = 'GET', admin = false, service = false } }) =>
    withToken((user_token) => {
      const fields = withoutSignature({
        ...data,
        method,
        tenant_id: getUser()?.tenantId,
        timestamp: getRealTime(Date.now(), false),
        user_token,
      })
      const sign = signFields(fields, config.signingKey)
      const url = config.basePath + routers[`${admin},${service}`]
      const request =
        httpMethod === 'GET'
          ? { url: `${url}?${sortedQuery(fields)}&sign=${sign}` }
          : { url, data: { ...fields, sign } }
      return sendHttpRequest({
        ...request,
        topic: method,
        method: httpMethod,
        headers: { Accept: 'application/json, text/plain, */*', 'Content-Type': 'application/json' },
      })
    }),
})

/**
 * Sends a request with the user's token to one of the back ends for bookings, courses and work orders. Callers have to check
 * `code`, because a refused request doesn't throw.
 */
export const serviceRequest = <Data>(
  method: string,
  data: Fields = {},
  options: Options = {},
): Promise<ScriptReply<Data>> =>
  client<ScriptReply<Data>>({
    writes: options.writes ?? options.httpMethod === 'POST',
    method,
    data,
    options,
  })
