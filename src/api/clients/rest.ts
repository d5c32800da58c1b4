import { is } from '@/common/codes'
import { formQueryText } from '@/common/query'
import { config } from '@/config'
import { confirm, isActionRunning, showAlert, toast } from '@/platform/dialogs'
import { markAsShown } from '@/platform/failure'
import type { Failure } from '@/platform/failure'
import { sendHttpRequest } from '@/platform/http'
import type { HttpResponse } from '@/platform/http'
import { hasUnsavedInput } from '@/platform/leaveQuestions'
import { isRouteAmongOpenPages, relaunch } from '@/platform/router'
import { globalData } from '@/store/globalData'
import { currentShop } from '@/store/records'
import { getUser, removeRefreshToken, removeUser } from '@/store/service'
import { loginExpiredText, isTokenExpired, isRefusal, ReplyError, readReply, messageIn } from '../reply'
import type { ReplyEnvelope } from '../reply'
import { neverResolve } from '../requestContext'
import { createClient } from './createClient'
import type { RequestFeedback } from './createClient'
import { withToken } from './renewal'

export interface RestCall extends RequestFeedback {
  url: string
  /** HTTP method, GET by default. All methods except GET count as changes, unless `writes` is false. */
  method?: string
  /** Body of the request, `{}` by default. With null, the request has no body. For GET, the fields are added to the URL. */
  data?: object | null
  /** Query of the URL: an object, or text that begins with "?". */
  params?: object | string
  /**
   * Returns the shop id for the header `shop-id`. By default, this is the id of the selected shop, "-1" for all shops of a
   * tenant, or the first shop's id for all shops of an agent. Pass `requireSingleShopId` if the back end needs a single shop, and
   * `shownShopId` if it also accepts "-1".
   */
  shop?: () => string | undefined
  /** Additional headers. They replace default headers with the same name, even if the new value is empty. */
  header?: Readonly<Record<string, string | undefined>>
  /** Whether to return the whole response with its status code. By default, only the body is returned. */
  withStatus?: boolean
}

interface BackEndOptions {
  base: string
  /** Names of the headers that carry the tenant's id. */
  tenantHeaders: readonly string[]
  /** Called instead of sending a request if the user isn't signed in. */
  signedOut: () => Promise<never>
  /** Returns the message for the user if no response arrives. */
  unreachable: (failure: Failure) => string
  /**
   * If true, a dialog shows the back end's own error message. If false, a dialog with a general message appears, but only for
   * some status codes.
   */
  tellsFailures: boolean
}

const failedText = '加载失败，请联系管理员'

/**
 * Whether the user has already seen the dialog about the expired login. Prevents one dialog for each failed request. The next
 * response without this error sets the value to false.
 */
let loginDialogShown = false

const loginPage = 'pages/login/login'
const openLoginPage = () => relaunch(loginPage)

/**
 * Creates the request function for a back end that needs the user's token. Callers have to check `code`, because refusals with
 * status 200 don't throw.
 */
function createUserClient(backEnd: BackEndOptions) {
  const client = createClient<RestCall>({
    send(call) {
      const { url, params = '', method, data = {} } = call
      const query = typeof params === 'string' ? params : `?${formQueryText(params)}`
      // The headers contain the selected shop. They are set before the token is renewed, because the user could select another
      // shop meanwhile.
      const headers = {
        'Accept-Language': 'zh-CN,zh;q=0.9,en;q=0.8',
        'client-type': 'tenant-app',
        ...Object.fromEntries(backEnd.tenantHeaders.map((name) => [name, getUser()?.tenantId])),
        'shop-id': call.shop?.() ?? currentShop().id,
        ...call.header,
      }
      return withToken((token) =>
        sendHttpRequest({
          url: backEnd.base + url + query,
          method,
          data: data ?? undefined,
          headers: { Authorization: `Bearer ${token}`, ...headers },
          timeout: config.isShow ? 30_000 : 5000,
        }),
      )
    },
    parse: checkAnswer,
    createErrorDialog(failure) {
      // The request was refused, e.g. because no shop is selected or because the user lacks a permission (status 403). The caller
      // shows the message.
      if (isRefusal(failure) && failure.message) return undefined
      const { statusCode = 0 } = failure instanceof ReplyError ? failure : {}
      if (!statusCode) return () => showAlert(backEnd.unreachable(failure))
      if (!backEnd.tellsFailures && !is(statusCode, 200, 404)) return undefined
      return () => showAlert((backEnd.tellsFailures && failure.message) || failedText)
    },
  })
  return async function request<Result>(call: RestCall): Promise<Result> {
    if (!globalData.access_token) return backEnd.signedOut()
    const isRead = (call.method ?? 'GET').toUpperCase() === 'GET'
    return client({ ...call, writes: call.writes ?? !isRead })
  }
}

function checkAnswer(answer: HttpResponse, { withStatus }: RestCall, { quiet }: { quiet: boolean }): unknown {
  const { statusCode, data } = answer
  const msg = messageIn(data)
  const isExpired = isTokenExpired(answer)
  // The login page replaces all open pages. While the user fills in a form, a background request doesn't open it, but his next own
  // request does.
  if ((isExpired || statusCode === 426) && quiet && !isActionRunning() && hasUnsavedInput())
    throw new ReplyError(msg, data, statusCode)
  if (isExpired) {
    // No dialog is needed if the user is already on the login page.
    if (!loginDialogShown && !isRouteAmongOpenPages(loginPage)) {
      runOnceAfter(confirm(msg || loginExpiredText, '去登录'), openLoginPage)
      loginDialogShown = true
    }
    throw markAsShown(new ReplyError(msg, data, statusCode))
  }
  loginDialogShown = false
  if (withStatus) return answer
  if (statusCode === 426) {
    removeUser()
    // The login page shows the message itself and keeps the entered text.
    if (isRouteAmongOpenPages(loginPage)) throw new ReplyError(msg || loginExpiredText, data, statusCode)
    runOnceAfter(showAlert(msg || loginExpiredText), openLoginPage)
    return neverResolve()
  }
  return readReply(answer)
}

const handledQuestions = new WeakSet<Promise<unknown>>()

/** Calls `next` after the user has closed a dialog. If several requests share the dialog, `next` is called only once. */
function runOnceAfter(question: Promise<unknown>, next: () => unknown): void {
  if (handledQuestions.has(question)) return
  handledQuestions.add(question)
  void question.then(next)
}

const restClient = createUserClient({
  base: config.basePath,
  tenantHeaders: ['tenant_id', 'tenant-id', 'switch-tenant-id'],
  signedOut: neverResolve,
  unreachable: () => '请求超时，请刷新重试或者检查网络连接',
  tellsFailures: false,
})

/** Sends a request to the REST back end, which has most of the app's data. */
export const restRequest = <Data, Result = ReplyEnvelope<Data>>(call: RestCall): Promise<Result> =>
  restClient<Result>(call)

export const dispatchRequest = createUserClient({
  base: config.dispatchPath,
  tenantHeaders: ['tenant_id', 'switch-tenant-id'],
  signedOut() {
    removeRefreshToken()
    toast('身份验证信息已失效,请重新登录', { place: 'bottom' })
    setTimeout(openLoginPage, 500)
    return Promise.reject(markAsShown(new ReplyError('')))
  },
  unreachable: ({ errMsg }) =>
    errMsg.includes('timeout')
      ? '请求超时，请刷新重试或者检查网络连接'
      : '当前无网络，请刷新重试或者检查网络连接',
  tellsFailures: true,
})
