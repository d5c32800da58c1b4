import { config } from '@/config'
import { getRealTime } from '@/common/dates'
import { loading } from '@/platform/dialogs'
import { send } from '@/platform/http'
import { readText } from '@/platform/storage'
import { isForeign, numbered, Refused } from '../reply'
import type { ScriptReply } from '../reply'
import { signFields, unsigned } from '../signature'
import type { Fields } from '../signature'

interface Options {
  httpMethod?: 'GET' | 'POST'
  /** Another router than the client's own. */
  baseRoute?: string
  /** Fills in the user's id as `user_id`. */
  isGetIdAuto?: boolean
  loadingTitle?: string
  showLoading?: boolean
  headers?: Readonly<Record<string, string>>
}

interface Client {
  router: string
  /** The method's name goes into the address instead of the fields. */
  namesMethodInAddress?: boolean
  tenant?: () => string | undefined
  thirdSession?: () => string
  /** Whose id `isGetIdAuto` fills in. */
  user: () => { id?: string } | undefined
  keepsCallersUser?: boolean
  /** Which codes make a reply to work with; any, if not given. */
  codes?: readonly number[]
  tellRefusal?: (reply: ScriptReply) => void
}

/** The script services as the packages call them: with a key of their own, and the loading indicator. */
export const createScriptClient = (client: Client) =>
  async function phpRequest<Data>(
    method: string,
    params: Fields = {},
    options: Options = {},
  ): Promise<ScriptReply<Data>> {
    const { httpMethod = 'GET', isGetIdAuto, loadingTitle, showLoading = true, headers } = options
    const done = showLoading ? loading(loadingTitle) : undefined
    const tenant = client.tenant ? client.tenant() : config.tenant_id
    const userId = isGetIdAuto ? client.user()?.id : undefined
    const inAddress = client.namesMethodInAddress
    const fields = unsigned({
      ...params,
      ...(!inAddress && { method }),
      ...(userId && !(client.keepsCallersUser && params.user_id) && { user_id: userId }),
      timestamp: getRealTime(Date.now(), false),
      tenant_id: tenant,
    })
    const answer = await send<ScriptReply<Data>>({
      url: config.basePath + (options.baseRoute ?? client.router) + (inAddress ? `?method=${method}` : ''),
      topic: method,
      method: httpMethod,
      data: { ...fields, sign: signFields(fields, config.packageSigningKey) },
      headers: {
        'client-type': 'APP',
        'tenant-id': tenant,
        'third-session': client.thirdSession ? client.thirdSession() : (readText('third_session') ?? ''),
        ...headers,
      },
    }).finally(done)
    const reply = numbered(answer.data)
    if (client.codes ? client.codes.includes(reply?.code) : !isForeign(answer)) return reply
    client.tellRefusal?.(reply)
    throw new Refused(reply?.msg || reply?.message, reply)
  }
