import { is } from '@/common/codes'
import { formQueryText } from '@/common/query'
import { config } from '@/config'
import { confirm, showAlert, toast } from '@/platform/dialogs'
import { markAsShown } from '@/platform/failure'
import type { Failure } from '@/platform/failure'
import { sendHttpRequest } from '@/platform/http'
import type { HttpResponse } from '@/platform/http'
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
  /** GET if not given; any other changes something, unless `writes` says that it doesn't. */
  method?: string
  /** The body, an empty record if not given, and none if null; with GET it goes into the address. */
  data?: object | null
  /** Goes into the address: a record, or a ready text that begins with "?". */
  params?: object | string
  /**
   * The shop that it is for, where the back end reads that from the header: the one that is worked in, unless it is told. Such
   * as `currentShopId` for services that know no dashboard, or that of the record.
   */
  shop?: () => string | undefined
  /** Added to the client's own; one of the same name replaces it, an empty one too. */
  header?: Readonly<Record<string, string | undefined>>
  /** Returns the whole response, with its status, instead of its body. */
  withStatus?: boolean
}

interface BackEndOptions {
  base: string
  /** Under which names the tenant goes along. */
  tenantHeaders: readonly string[]
  /** What a call without a login comes to. */
  signedOut: () => Promise<never>
  /** What the user reads when no answer has come. */
  unreachable: (failure: Failure) => string
  /** Whether the dialog shows the back end's word for a failure of its own. */
  tellsFailures: boolean
}

const failedText = '加载失败，请联系管理员'

/** Until an ordinary answer arrives, one dialog speaks for all requests that find the login expired. */
let loginDialogShown = false

const loginPage = 'pages/login/login'
const openLoginPage = () => relaunch(loginPage)

/** Requests in the name of the signed-in user. Every answer with status 200 is handed back, whatever its `code`. */
function createUserClient(backEnd: BackEndOptions) {
  const client = createClient<RestCall>({
    send(call) {
      const { url, params = '', method, data = {} } = call
      const query = typeof params === 'string' ? params : `?${formQueryText(params)}`
      // Those of now: the user may go on to another shop while a token is renewed.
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
      // Refused before it was sent, such as for want of a shop: whoever has asked says so.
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

function checkAnswer(answer: HttpResponse, { withStatus }: RestCall): unknown {
  const { statusCode, data } = answer
  const msg = messageIn(data)
  if (isTokenExpired(answer)) {
    // Whoever is signing in already need not be told.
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
    // There it is said in place, and what is being typed stays.
    if (isRouteAmongOpenPages(loginPage)) throw new ReplyError(msg || loginExpiredText, data, statusCode)
    runOnceAfter(showAlert(msg || loginExpiredText), openLoginPage)
    return neverResolve()
  }
  return readReply(answer)
}

const handledQuestions = new WeakSet<Promise<unknown>>()

/** Equal questions of several requests are one, and so is what comes after it. */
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

/** The REST back end, which has most of what the app shows. */
export const restRequest = <Data, Result = ReplyEnvelope<Data>>(call: RestCall): Promise<Result> =>
  restClient<Result>(call)

/** The dispatch service. */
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
