import { createAddOnce } from '@/components/requests/createAddOnce'
import { parsePage, usePagedList } from '@/components/requests/usePagedList'
import type { Comment } from './comment'

interface CommentDraft {
  text: string
  /** The comment that it replies to. */
  to?: string
}

/** What people say about something, the newest first, and what the user says: after a lost answer that isn't there twice. */
export function useComments<One extends Comment>(
  options: Parameters<typeof usePagedList<One>>[0],
  sendComment: (text: string, to: Comment | undefined) => Promise<unknown>,
) {
  const comments = usePagedList(options)

  /** What stands beside it: replies to the same comment, or the other comments. */
  const beside = ({ to }: CommentDraft, rows: readonly Comment[]): readonly { id: string; text: string }[] =>
    to ? (rows.find(({ id }) => id === to)?.replies ?? []) : rows

  const add = createAddOnce(
    async (page, written: CommentDraft) => ({
      data: [...beside(written, parsePage(await options.load(page)).rows)],
    }),
    (one, { text }) => one.text.trim() === text.trim(),
    'id',
    (written) => (comments.loading || comments.failure ? undefined : beside(written, comments.rows)),
  )
  const send = (text: string, to?: Comment) =>
    add({ text, to: to?.id }, () => sendComment(text, to), `${to?.id} ${text}`)

  return { comments, send }
}
