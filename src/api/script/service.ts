import { config } from '@/config'
import { getRealTime } from '@/common/dates'
import { send } from '@/platform/http'
import { getUser } from '@/store/service'
import { withToken } from '../renewal'
import { ask } from '../ask'
import { replyIn } from '../reply'
import type { ScriptReply } from '../reply'
import { signFields, sortedQuery, unsigned } from '../signature'
import type { Fields } from '../signature'

interface Options {
  httpMethod?: 'GET' | 'POST'
  /** Whom the call is meant for: administrators, the service, or both. */
  admin?: boolean
  service?: boolean
  /** Whether it changes something, where the method doesn't tell. */
  writes?: boolean
}

/** By whether a call is meant for administrators and for the service. */
const routers = {
  'false,false': '/work/router/rest',
  'false,true': '/php/router/rest',
  'true,false': '/php/router/admin',
  'true,true': '/php/router/service',
}

/** Calls a method of the script service in the name of the user; `code` is the caller's to test. */
export async function phpRequest<Data>(
  method: string,
  data: Fields = {},
  { httpMethod = 'GET', admin = false, service = false, writes = httpMethod === 'POST' }: Options = {},
): Promise<ScriptReply<Data>> {
  const sendBy = (user_token: string | null) => {
    const fields = unsigned({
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
    return send<ScriptReply<Data>>({
      ...request,
      topic: method,
      method: httpMethod,
      headers: { Accept: 'application/json, text/plain, */*', 'Content-Type': 'application/json' },
    })
  }
  const answer = await ask({ writes, showLoading: true }, () => withToken(sendBy))
  return replyIn(answer)
}
