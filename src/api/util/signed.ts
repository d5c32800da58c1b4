import { config } from '@/config'
import { inform } from '@/platform/dialogs'
import type { Failure } from '@/platform/failure'
import { send } from '@/platform/http'
import { removeLegacyUser } from '@/store/records'
import { getUser } from '@/store/service'
import { ask, isSilent, stillHere } from '../ask'
import { replyIn, told } from '../reply'
import type { ScriptReply } from '../reply'
import { md5Data, unsigned } from '../signature'
import type { Fields } from '../signature'

/** The user's tenant; before the sign-in the app's own. */
export const getStoreId = () => getUser()?.tenantId ?? config.tenant_id

/** Now, in whole seconds. */
export const timestamp = () => Math.floor(Date.now() / 1000) * 1000

/** A copy with the utility objects' signature, over the fields in their order. */
export const signed = (fields: Fields): Fields => {
  const sent = unsigned(fields)
  return { ...sent, sign: md5Data(sent, getStoreId(), config.utilityKey) }
}

/** The status that ends the login of the legacy back end; the app's own is another. */
export function checkLegacyLogin<Reply>(reply: Reply): Reply {
  if ((reply as { status?: unknown } | null)?.status === -10086) removeLegacyUser()
  return reply
}

interface Options {
  httpMethod?: 'GET' | 'POST'
  /** Another router than "/php/router/rest". */
  route?: `/${string}/router/${string}`
  /** False asks for more than the user's own. */
  keepUser?: boolean
  /** Whether it changes something, where the method doesn't tell. */
  writes?: boolean
}

interface Instance {
  /** Whom a request names, from whom the caller has named. */
  user: (given: unknown) => unknown
  /** The session and the headers of the signed-in user go along. */
  inSession?: boolean
  /** Work orders have a router of their own. */
  sortsOutWorkOrders?: boolean
  /** How long it waits, in milliseconds. */
  limit?: () => number
  tellsFailures?: boolean
}

/** Calls a method of the script services. Every answer is handed over, `code` is the caller's to test. */
export const createRequestPHP = (instance: Instance) =>
  async function requestPHP<Data>(
    method: string,
    fields: Fields = {},
    {
      httpMethod = 'GET',
      route = '/php/router/rest',
      keepUser = true,
      writes = httpMethod === 'POST',
    }: Options = {},
  ): Promise<ScriptReply<Data>> {
    const user = instance.inSession ? getUser() : undefined
    const isHere = stillHere()
    const isUntold = isSilent()
    const isWorkOrder = instance.sortsOutWorkOrders && method.includes('OrderMatching.')
    const answer = await ask({ writes, showLoading: true }, () =>
      send<ScriptReply<Data>>({
        url: config.basePath + (isWorkOrder ? '/work/router/rest' : route),
        topic: method,
        method: httpMethod,
        data: signed({
          ...fields,
          method,
          tenant_id: getStoreId(),
          user_id: (keepUser && instance.user(fields.user_id)) || undefined,
          user_token: user?.thirdSession || config.placeholderToken,
          timestamp: timestamp(),
        }),
        headers: {
          'Content-Type': 'application/json',
          'Tenant-Id': getStoreId(),
          ...(user?.user_token_list as Record<string, string> | undefined),
        },
        timeout: instance.limit?.(),
      }),
    ).catch((failure: Failure) => {
      if (isUntold || failure.isLost || !instance.tellsFailures) throw failure
      if (isHere()) void inform('请求超时，请刷新重试或者检查网络连接')
      throw told(failure)
    })
    return checkLegacyLogin(replyIn(answer))
  }

/** How long the signed requests of most pages wait. */
export const limit = () => (config.isShow ? 30_000 : 5000)

export const form = 'application/x-www-form-urlencoded'
