import { getRealTime } from '@/common/dates'
import { config } from '@/config'
import { sendHttpRequest } from '@/platform/http'
import type { HttpResponse } from '@/platform/http'
import { storedText } from '@/platform/storage'
import { getUser } from '@/store/service'
import { readReply } from '../reply'
import type { ScriptReply } from '../reply'
import { createClient } from './createClient'
import type { RequestFeedback } from './createClient'
import { signFields, withoutSignature } from './signature'
import type { Fields } from './signature'

interface Options {
  httpMethod?: 'GET' | 'POST'
  /** Whether to add the id of the signed-in user to the fields, as `user_id`. */
  isGetIdAuto?: boolean
  /** Whether the request changes data. By default, true for POST and false for GET. */
  writes?: boolean
}

interface ScriptClientOptions {
  router: string
  /** Whether the URL contains the name of the called method. If false, the name is one of the signed fields. */
  namesMethodInAddress?: boolean
  /** Valid values of `code` in a response. Other values throw an error. Without this list, all values are valid. */
  codes?: readonly number[]
}

/** Creates a request function for the back ends that need the separate signing key `packageSigningKey`. */
function createScriptClient({ router, namesMethodInAddress, codes }: ScriptClientOptions) {
  const client = createClient<
    RequestFeedback & { method: string; fields: Fields; httpMethod: 'GET' | 'POST' }
  >({
    send({ method, fields, httpMethod }) {
      const signed = withoutSignature({
        ...fields,
        ...(!namesMethodInAddress && { method }),
        timestamp: getRealTime(Date.now(), false),
        tenant_id: config.tenant_id,
      })
      return sendHttpRequest({
        url: config.basePath + router + (namesMethodInAddress ? `?method=${method}` : ''),
        topic: method,
        method: httpMethod,
        data: { ...signed, sign: signFields(signed, config.packageSigningKey) },
        headers: {
          'client-type': 'APP',
          'tenant-id': config.tenant_id,
          'third-session': storedText('third_session') ?? '',
        },
      })
    },
    parse: (answer) =>
      readReply(answer as HttpResponse<ScriptReply>, ({ code }) => codes?.includes(code) ?? true),
  })
  return <Data>(method: string, params: Fields = {}, options: Options = {}) => {
    const { httpMethod = 'GET', isGetIdAuto, writes = httpMethod === 'POST' } = options
    const user_id = isGetIdAuto ? getUser()?.id : undefined
    const fields = { ...params, ...(user_id && { user_id }) }
    return client<ScriptReply<Data>>({ writes, method, fields, httpMethod })
  }
}

/** Sends a request about community posts. Callers have to check `code`, because a refused request doesn't throw. */
export const communityRequest = createScriptClient({ router: '/php/router/rest' })

/**
 * Sends a request about courses or examinations. Callers have to check `code`, because a refusal with code -1 doesn't throw. All
 * other refusals throw.
 */
export const courseRequest = createScriptClient({
  router: '/php/router/service',
  namesMethodInAddress: true,
  codes: [0, -1],
})
