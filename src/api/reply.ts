import { Failure } from '@/platform/failure'
import type { Answer } from '@/platform/http'

/** The body of the REST back end's answers. Each caller tests `code`: 0 is success, else `msg` says why not. */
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

/**
 * An answer that is no reply to work with. Its message is the back end's own word, if it had one. The user has been told
 * where there is something to tell, so a caller that has nothing to put right need not catch it.
 */
export class Refused extends Failure {
  constructor(
    message: string | null | undefined,
    /** The body that came instead of a reply. */
    readonly answer?: unknown,
    readonly statusCode?: number,
  ) {
    super(message ?? '')
  }
}

/** What a network puts in the place of an answer, such as its sign-in page, is text. A reply is a record, or empty. */
export const isForeign = ({ data }: Answer) => data === null || (typeof data === 'string' && data !== '')

/** Some services give `code` and `status` as texts; callers compare them with numbers. */
export function numbered<Reply>(reply: Reply): Reply {
  const fields = Object(reply) as Record<string, unknown>
  for (const name of ['code', 'status'])
    if (/^-?\d+$/.test(String(fields[name]))) fields[name] = Number(fields[name])
  return reply
}

/** The reply in an answer whose status says nothing. */
export function replyIn<Reply>(answer: Answer<Reply>): Reply {
  if (isForeign(answer)) throw new Refused('', answer.data)
  return numbered(answer.data)
}
