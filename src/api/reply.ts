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
    /** What came instead of a reply. */
    readonly answer?: unknown,
  ) {
    super(message ?? '')
  }
}

/** What a network puts in the place of an answer, such as its sign-in page, is text. */
export const isForeign = ({ data }: Answer) => typeof data === 'string' && data !== ''

/** The reply in an answer whose status says nothing. */
export function replyIn<Reply>(answer: Answer<Reply>): Reply {
  if (isForeign(answer)) throw new Refused('', answer)
  return answer.data
}
