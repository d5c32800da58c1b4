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
  /** Fills in the user's id as `user_id`. */
  isGetIdAuto?: boolean
  /** Whether it changes something, where the method doesn't tell. */
  writes?: boolean
}

interface ScriptClientOptions {
  router: string
  /** The method's name goes into the address instead of the fields. */
  namesMethodInAddress?: boolean
  /** Which codes make a reply to work with; any, if not given. */
  codes?: readonly number[]
}

/** The script services as the packages call them: with a key of their own. */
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

/** Posts and business cards; every answer is handed over, so callers test `code`. */
export const communityRequest = createScriptClient({ router: '/php/router/rest' })

/** Courses and examinations; -1 is an answer that has something to say. */
export const courseRequest = createScriptClient({
  router: '/php/router/service',
  namesMethodInAddress: true,
  codes: [0, -1],
})
