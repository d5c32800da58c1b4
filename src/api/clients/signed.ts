import { config } from '@/config'
import type { Route } from '@/pages'
import { showAlert } from '@/platform/dialogs'
import { sendHttpRequest } from '@/platform/http'
import { currentRoute } from '@/platform/router'
import { removeLegacyLogin, consumerAccount } from '@/store/records'
import { getUser } from '@/store/service'
import { ReplyError, readReply } from '../reply'
import type { ScriptReply } from '../reply'
import { createClient } from './createClient'
import type { RequestFeedback } from './createClient'
import { md5Data, withoutSignature } from './signature'
import type { Fields } from './signature'

type TenantId = string

/** The user's tenant; before the sign-in the app's own. */
export const getStoreId = (): TenantId => getUser()?.tenantId ?? config.tenant_id

/** Now, in whole seconds. */
export const currentSecondInMilliseconds = (): number => Math.floor(Date.now() / 1000) * 1000

/** A copy with the utility objects' signature, over the fields in their order. */
export const withSignature = (fields: Fields): Fields => {
  const sent = withoutSignature(fields)
  return { ...sent, sign: md5Data(sent, getStoreId(), config.utilityKey) }
}

/** The status that ends the login of the legacy back end; the app's own is another. */
export function removeLegacyLoginIfEnded<Reply>(reply: Reply): Reply {
  if ((reply as { status?: unknown } | null)?.status === -10086) removeLegacyLogin()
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

interface SignedClientOptions {
  /** Whom a request names, from whom the caller has named. */
  user: (given: unknown) => unknown
  /** The session and the headers of the signed-in user go along. */
  inSession?: boolean
  /** Work orders have a router of their own. */
  sortsOutWorkOrders?: boolean
  /** How long it waits, in milliseconds. */
  limit?: () => number
  /** What the user reads when no answer has come. */
  unreachable?: string
}

/** Calls a method of the script services. Every answer is handed over, `code` is the caller's to test. */
function createSignedClient({
  user,
  inSession,
  sortsOutWorkOrders,
  limit,
  unreachable,
}: SignedClientOptions) {
  const client = createClient<RequestFeedback & { method: string; fields: Fields; options: Options }>({
    send({ method, fields, options: { httpMethod = 'GET', route = '/php/router/rest', keepUser = true } }) {
      const session = inSession ? getUser() : undefined
      const isWorkOrder = sortsOutWorkOrders && method.includes('OrderMatching.')
      return sendHttpRequest({
        url: config.basePath + (isWorkOrder ? '/work/router/rest' : route),
        topic: method,
        method: httpMethod,
        data: withSignature({
          ...fields,
          method,
          tenant_id: getStoreId(),
          user_id: (keepUser && user(fields.user_id)) || undefined,
          user_token: session?.thirdSession || config.placeholderToken,
          timestamp: currentSecondInMilliseconds(),
        }),
        headers: {
          'Content-Type': 'application/json',
          'Tenant-Id': getStoreId(),
          ...(session?.user_token_list as Record<string, string> | undefined),
        },
        timeout: limit?.(),
      })
    },
    parse: (answer) => removeLegacyLoginIfEnded(readReply(answer)),
    createErrorDialog: (failure) =>
      unreachable && !(failure instanceof ReplyError) ? () => showAlert(unreachable) : undefined,
  })
  return <Data>(method: string, fields: Fields = {}, options: Options = {}) =>
    client<ScriptReply<Data>>({
      writes: options.writes ?? options.httpMethod === 'POST',
      method,
      fields,
      options,
    })
}

/** How long the signed requests of most pages wait. */
const requestTimeout = () => (config.isShow ? 30_000 : 5000)

/** Here a call that names no user asks for everybody. */
const pagesForAllUsers: Route[] = [
  'adminPackage/pages/technicianUserCenter/index',
  'adminPackage/pages/appointmentList/index',
]

/** In the name of the signed-in user, unless the caller names another. */
export const scriptRequest = createSignedClient({
  user: (given) => given || (pagesForAllUsers.includes(currentRoute()) ? undefined : getUser()?.id),
  inSession: true,
  sortsOutWorkOrders: true,
  limit: requestTimeout,
})

/** In the name of the user's consumer account, unless the caller names another. */
export const workOrderRequest = createSignedClient({
  user: (given) => given || consumerAccount().id,
  sortsOutWorkOrders: true,
  limit: requestTimeout,
  unreachable: '请求超时，请刷新重试或者检查网络连接',
})

/** Always in the name of the user's consumer account. */
export const bookingRequest = createSignedClient({ user: () => consumerAccount().id })

export const formContentType = 'application/x-www-form-urlencoded'
