import { is } from '@/common/codes'
import { Failure } from '@/platform/failure'
import type { HttpResponse } from '@/platform/http'

/** Body of a response from the REST back end. `code` 0 means success. With any other code, `msg` holds the reason. */
export interface ReplyEnvelope<Data = unknown> {
  code: number
  msg?: string | null
  data: Data
}

/** Paging parameters of a list request. `current` is the page number, starting at 1. */
export interface Page {
  current: number
  size: number
}

/** One page of a list, as sent in the `data` of a response. */
export interface PagedReply<Row> {
  records: Row[]
  total: number
  size: number
  current: number
  pages: number
}

/**
 * Body of a response from the back ends for bookings, courses and work orders. Lists are in `data.list`, with the total number of
 * rows in `data.count`.
 */
export interface ScriptReply<Data = unknown> {
  code: number
  msg?: string | null
  message?: string | null
  data: Data
}

/**
 * Error for a refused request or an unusable response. The app also throws this error if one of its own checks fails. `message`
 * is the reason for the user, from the back end or from the app. It can be empty.
 */
export class ReplyError extends Failure {
  constructor(
    message: string | null | undefined,
    /** Body of the response that caused the error. */
    readonly answer?: unknown,
    readonly statusCode?: number,
  ) {
    super(message ?? '')
  }
}

export const loginExpiredText = '证书过期请重新登录'

/**
 * Whether the back end has rejected the user's token. Some services don't use status 401 for an expired token, so the message is
 * checked, too.
 */
export const isTokenExpired = ({ statusCode, data }: Pick<HttpResponse, 'statusCode' | 'data'>): boolean =>
  statusCode === 401 ||
  (typeof data === 'string' ? data.includes(loginExpiredText) : messageIn(data) === loginExpiredText)

/** Whether the back end has rejected the login. Other errors, e.g. an outage, don't make the login invalid. */
export const isLoginInvalid = (failure: unknown): boolean =>
  failure instanceof ReplyError && is(failure.statusCode, 400, 401, 426)

export const isForbidden = (failure: unknown): failure is ReplyError =>
  failure instanceof ReplyError && failure.statusCode === 403

/** Whether the back end has clearly refused the request. After any other error, the request may still have been carried out. */
export const isRefusal = (failure: unknown): failure is ReplyError =>
  failure instanceof ReplyError && (!failure.statusCode || isForbidden(failure))

/**
 * Returns undefined if the back end has refused a request, and throws all other errors. For optional data:
 * `unwrap(…).catch(ignoreRefusal)`.
 */
export function ignoreRefusal(failure: unknown): undefined {
  if (!isRefusal(failure)) throw failure
}

/**
 * If true, the response doesn't come from the back end, but e.g. from the sign-in page of a Wi-Fi network. The back end only
 * sends objects or an empty body.
 */
const isNoReply = (data: unknown) => data === null || (typeof data === 'string' && data !== '')

/** Converts `code` and `status` to numbers, because some services send them as text. */
export function parseStatusCodes<Reply>(reply: Reply): Reply {
  const fields = Object(reply) as Record<string, unknown>
  for (const name of ['code', 'status'])
    if (/^-?\d+$/.test(String(fields[name]))) fields[name] = Number(fields[name])
  return reply
}

interface ReplyWithMessage {
  msg?: string | null
  message?: string | null
}

/** Returns the back end's message in a reply, or an empty text. */
export const messageIn = (reply: unknown): string => {
  const { msg, message } = Object(reply) as ReplyWithMessage
  return msg || message || ''
}

/** Returns the body of a response. Throws if the status code isn't 200 or the body is unusable. */
export function readReply<Reply>(
  { data, statusCode }: Pick<HttpResponse<Reply>, 'data' | 'statusCode'>,
  isValid: (reply: Reply) => boolean = () => true,
): Reply {
  const reply = parseStatusCodes(data)
  if (statusCode !== 200 || isNoReply(reply) || !isValid(reply))
    throw new ReplyError(messageIn(reply), reply, statusCode)
  return reply
}

/** Whether a response reports success. Most back ends use code 0 for success, some use 200. */
export const isSuccess = ({ code }: { code?: number | string }): boolean => is(code, 0, 200)

/** Throws if the response is missing or reports an error. A response without a `code` counts as success. */
export function checkReply<Reply extends ReplyWithMessage & { code?: number | string }>(
  reply: Reply | null | undefined,
): Reply {
  if (!reply || !isSuccess({ code: reply.code ?? 0 })) throw new ReplyError(messageIn(reply), reply)
  return reply
}

/**
 * Returns the `data` of a response, e.g. `await unwrap(delGoodsspec(id))`. If the back end refuses the request, throws an error
 * with the back end's message. `messagePrefix` is put before this message.
 */
export async function unwrap<Data>(
  reply: Promise<ReplyWithMessage & { code: number; data: Data }>,
  messagePrefix = '',
): Promise<Data> {
  const answer = await reply
  if (!isSuccess(Object(answer)))
    throw new ReplyError([messagePrefix, messageIn(answer)].filter(Boolean).join('：'), answer)
  return answer.data
}

/** Like `unwrap`, but also accepts a response without a `code` or without a body. */
export const unwrapWithOptionalCode = async <Data>(
  reply: Promise<ReplyWithMessage & { code: number; data: Data }>,
): Promise<Data | undefined> => checkReply(Object(await reply)).data

/**
 * Message after a lost response. Asks the user to check the latest records before trying again, because the request may have
 * succeeded.
 */
const lostAnswerText = '没有收到答复，可能已经办好了。请先核对最新的记录，再决定是否重试'

const defaultTexts = { action: '操作失败，请稍后重试', load: '加载失败，请检查手机网络或重新加载' }

/** Returns a message for the user about a failed action or a failed page load. */
export function failureText(failure: unknown, kind: keyof typeof defaultTexts): string {
  if (failure instanceof ReplyError) return failure.message || defaultTexts[kind]
  if (failure instanceof Failure && failure.mayHaveSucceeded) return lostAnswerText
  if (failure instanceof Failure && failure.errMsg.startsWith('getLocation:'))
    return '未获取到定位，请稍后重试'
  if (failure instanceof Failure && failure.errMsg.startsWith('storage:'))
    return '无法使用手机存储，请检查剩余空间和存储权限'
  const isUnanswered =
    failure instanceof Failure && /^(request|uploadFile|downloadFile):/.test(failure.errMsg)
  return isUnanswered && kind === 'action' ? '当前无网络，请刷新重试或者检查网络连接' : defaultTexts[kind]
}

export interface LoadError {
  /** Error message for the user. Empty if loading succeeded. */
  failure: string
  /** If true, the back end would refuse another attempt as well, so a retry is pointless. */
  isFinal: boolean
  isForbidden?: boolean
}

/** Words in the message of a temporary refusal, e.g. "busy" or "try again later". */
const temporaryRefusal = /正在|稍[后候]|重试|刷新|繁忙|频繁|维护|异常|超时|失败|不可用/

export function loadErrorOf(error: unknown): LoadError {
  const failure = failureText(error, 'load')
  const isLasting = isForbidden(error) || !temporaryRefusal.test(failure)
  return {
    failure,
    isFinal: isRefusal(error) && Boolean(error.message) && isLasting,
    isForbidden: isForbidden(error),
  }
}
