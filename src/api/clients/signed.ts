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

/** Returns the id of the user's tenant. Before the user has signed in, returns the tenant id from the settings. */
export const getStoreId = (): TenantId => getUser()?.tenantId ?? config.tenant_id

/** Returns the current time in milliseconds, rounded down to whole seconds. */
export const currentSecondInMilliseconds = (): number => Math.floor(Date.now() / 1000) * 1000

/** Returns a copy of the fields with their signature. The signature is only valid if the fields stay in this order. */
export const withSignature = (fields: Fields): Fields => {
  const sent = withoutSignature(fields)
  return { ...sent, sign: md5Data(sent, getStoreId(), config.utilityKey) }
}

/**
 * Deletes the stored login at the legacy back end if the response says that this login has ended. The user stays signed in to the
 * app.
 */
export function removeLegacyLoginIfEnded<Reply>(reply: Reply): Reply {
  if ((reply as { status?: unknown } | null)?.status === -10086) removeLegacyLogin()
  return reply
}

interface Options {
  httpMethod?: 'GET' | 'POST'
  /** URL path of the request, by default "/php/router/rest". */
  route?: `/${string}/router/${string}`
  /** Whether to send the user's id, true by default. Without the id, the back end returns records of all users. */
  keepUser?: boolean
  /** Whether the request changes data. By default, true for POST and false for GET. */
  writes?: boolean
}

interface SignedClientOptions {
  /** Returns the user id to send. `given` is the id that the caller has passed, if any. */
  user: (given: unknown) => unknown
  /** Whether to send the user's session token. By default, a placeholder is sent. */
  inSession?: boolean
  /** If true, requests about work orders are sent to "/work/router/rest" instead of the usual URL path. */
  sortsOutWorkOrders?: boolean
  /** Returns the timeout in milliseconds. */
  limit?: () => number
  /** Message for the user if no response arrives. */
  unreachable?: string
}

/**
 * Creates a request function for the back ends for bookings, courses and work orders. Callers have to check `code`, because a
 * refused request doesn't throw.
 */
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

/** Returns the timeout in milliseconds for most signed requests. */
const requestTimeout = () => (config.isShow ? 30_000 : 5000)

/** Pages where `scriptRequest` doesn't add the user's id. */
const pagesWithoutUserId: Route[] = [
  'adminPackage/pages/technicianUserCenter/index',
  'adminPackage/pages/appointmentList/index',
]

/**
 * Sends a request about bookings, courses or work orders. Adds the id of the signed-in user, unless the caller passes another
 * `user_id`.
 */
export const scriptRequest = createSignedClient({
  user: (given) => given || (pagesWithoutUserId.includes(currentRoute()) ? undefined : getUser()?.id),
  inSession: true,
  sortsOutWorkOrders: true,
  limit: requestTimeout,
})

/**
 * Sends a request about work orders or leases. Adds the id of the user's consumer account, unless the caller passes another
 * `user_id`.
 */
export const workOrderRequest = createSignedClient({
  user: (given) => given || consumerAccount().id,
  sortsOutWorkOrders: true,
  limit: requestTimeout,
  unreachable: '请求超时，请刷新重试或者检查网络连接',
})

/**
 * Sends a request about bookings. Always adds the id of the user's consumer account, even if the caller passes another `user_id`.
 */
export const bookingRequest = createSignedClient({ user: () => consumerAccount().id })

export const formContentType = 'application/x-www-form-urlencoded'
