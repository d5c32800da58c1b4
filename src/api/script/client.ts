import { config } from '@/config'
import { getRealTime } from '@/common/dates'
import { send } from '@/platform/http'
import { readText } from '@/platform/storage'
import { ask, isSilent, stillHere } from '../ask'
import { replyIn, told } from '../reply'
import type { Refused, ScriptReply } from '../reply'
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
  /** Whether it changes something, where the method doesn't tell. */
  writes?: boolean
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
  /** Shows why there is none. */
  tellRefusal?: (word: string) => void
}

/** The script services as the packages call them: with a key of their own. */
export const createScriptClient = (client: Client) =>
  async function phpRequest<Data>(
    method: string,
    params: Fields = {},
    options: Options = {},
  ): Promise<ScriptReply<Data>> {
    const { httpMethod = 'GET', isGetIdAuto, loadingTitle, showLoading = true, headers } = options
    const tenant = client.tenant ? client.tenant() : config.tenant_id
    const userId = isGetIdAuto ? client.user()?.id : undefined
    const isHere = stillHere()
    const isUntold = isSilent()
    const inAddress = client.namesMethodInAddress
    const fields = unsigned({
      ...params,
      ...(!inAddress && { method }),
      ...(userId && !(client.keepsCallersUser && params.user_id) && { user_id: userId }),
      timestamp: getRealTime(Date.now(), false),
      tenant_id: tenant,
    })
    const waiting = {
      writes: options.writes ?? httpMethod === 'POST',
      showLoading,
      loadingText: loadingTitle,
    }
    const answer = await ask(waiting, () =>
      send<ScriptReply<Data>>({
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
      }),
    )
    try {
      return replyIn(answer, ({ code }) => client.codes?.includes(code) ?? true)
    } catch (failure) {
      if (isUntold || !client.tellRefusal) throw failure
      if (isHere()) client.tellRefusal((failure as Refused).message)
      throw told(failure as Refused)
    }
  }
