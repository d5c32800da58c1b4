import { is } from '@/common/codes'
import { Failure } from '@/platform/failure'
import type { HttpResponse } from '@/platform/http'

/** The body of the REST back end's answers. 0 is success, with any other `code` the `msg` says why not. */
export interface ReplyEnvelope<Data = unknown> {
  code: number
  msg?: string | null
  data: Data
}

/** What a list is asked for with; `current` counts from 1. */
export interface Page {
  current: number
  size: number
}

/** The `data` of the answer. */
export interface PagedReply<Row> {
  records: Row[]
  total: number
  size: number
  current: number
  pages: number
}

/** The script services' answers. Lists stand in `data.list`, with their total in `data.count`. */
export interface ScriptReply<Data = unknown> {
  code: number
  msg?: string | null
  message?: string | null
  data: Data
}

/** An answer that is no reply to work with, or one that refuses. Its message is the back end's own word, if it had one. */
export class ReplyError extends Failure {
  constructor(
    message: string | null | undefined,
    /** The body that came instead of a reply. */
    readonly answer?: unknown,
    readonly statusCode?: number,
  ) {
    super(message ?? '')
  }
}

export const loginExpiredText = '证书过期请重新登录'

/** Whether the back end has turned a request away for its token. Some services say so with another status. */
export const isTokenExpired = ({ statusCode, data }: Pick<HttpResponse, 'statusCode' | 'data'>): boolean =>
  statusCode === 401 ||
  (typeof data === 'string' ? data.includes(loginExpiredText) : messageIn(data) === loginExpiredText)

/** Whether the back end no longer knows the login. An outage, or the sign-in page of a network, says nothing of it. */
export const isLoginInvalid = (failure: unknown): boolean =>
  failure instanceof ReplyError && is(failure.statusCode, 400, 401, 426)

/** Whether the user lacks the right to what was asked for. */
export const isForbidden = (failure: unknown): boolean =>
  failure instanceof ReplyError && failure.statusCode === 403

/** Whether the back end has said that it won't. After any other failure it may have done what it was asked for. */
export const isRefusal = (failure: unknown): failure is ReplyError =>
  failure instanceof ReplyError && (!failure.statusCode || isForbidden(failure))

/** `unwrap(…).catch(ignoreRefusal)`: who may go without an answer gets nothing where the back end refuses one. */
export function ignoreRefusal(failure: unknown): undefined {
  if (!isRefusal(failure)) throw failure
}

/** What a network puts in the place of an answer, such as its sign-in page, is text. A reply is a record, or empty. */
const isNoReply = (data: unknown) => data === null || (typeof data === 'string' && data !== '')

/** Some services give `code` and `status` as texts; callers compare them with numbers. */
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

/** The back end's own word about a reply. */
export const messageIn = (reply: unknown): string => {
  const { msg, message } = Object(reply) as ReplyWithMessage
  return msg || message || ''
}

/** The reply in an answer, if it is one to work with. */
export function readReply<Reply>(
  { data, statusCode }: Pick<HttpResponse<Reply>, 'data' | 'statusCode'>,
  isValid: (reply: Reply) => boolean = () => true,
): Reply {
  const reply = parseStatusCodes(data)
  if (statusCode !== 200 || isNoReply(reply) || !isValid(reply))
    throw new ReplyError(messageIn(reply), reply, statusCode)
  return reply
}

/** Whether the back end has done what it was asked for. Some services say so with 200. */
export const isSuccess = ({ code }: { code?: number | string }): boolean => is(code, 0, 200)

/** Fails when a reply refuses. An empty body is no reply; one without a code has nothing to refuse. */
export function checkReply<Reply extends ReplyWithMessage & { code?: number | string }>(
  reply: Reply | null | undefined,
): Reply {
  if (!reply || !isSuccess({ code: reply.code ?? 0 })) throw new ReplyError(messageIn(reply), reply)
  return reply
}

/**
 * await unwrap(delGoodsspec(id)): what the reply brings. A refusal fails with the back end's reason, which `useAction` tells
 * the user; `messagePrefix` says before it what has not been done.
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

/**
 * The same for services that may answer without a code, or with nothing at all, when they have done what they were asked for:
 * only a code that is there refuses.
 */
export const unwrapWithOptionalCode = async <Data>(
  reply: Promise<ReplyWithMessage & { code: number; data: Data }>,
): Promise<Data | undefined> => checkReply(Object(await reply)).data

/** Where the user looks first, he does nothing twice. */
const lostAnswerText = '没有收到答复，可能已经办好了。请先核对最新的记录，再决定是否重试'

const defaultTexts = { action: '操作失败，请稍后重试', load: '加载失败，请检查手机网络或重新加载' }

/** A failure in words for the user: of what he wanted to do, or of what a page wanted to show. */
export function failureText(failure: unknown, kind: keyof typeof defaultTexts): string {
  if (failure instanceof ReplyError) return failure.message || defaultTexts[kind]
  if (failure instanceof Failure && failure.mayHaveSucceeded) return lostAnswerText
  const isUnanswered =
    failure instanceof Failure && /^(request|uploadFile|downloadFile):/.test(failure.errMsg)
  return isUnanswered && kind === 'action' ? '当前无网络，请刷新重试或者检查网络连接' : defaultTexts[kind]
}

/** Why something that a page wanted to show isn't there. */
export interface LoadError {
  /** In words for the user; empty while all is well. */
  failure: string
  /** The back end has said no, and would say so again. */
  isFinal: boolean
  /** The user may not see it. */
  isForbidden?: boolean
}

/** Words of a refusal that passes by itself. */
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
