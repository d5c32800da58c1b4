import { createAddOnce } from '@/components/requests/createAddOnce'
import { parsePage, usePagedList } from '@/components/requests/usePagedList'
import type { Comment } from './comment'

interface CommentDraft {
  text: string
  /** Id of the comment to which this text replies. */
  to?: string
}

/**
 * Loads comments and sends new ones. If the response to a new comment gets lost, checks the list before sending the comment
 * again.
 */
export function useComments<One extends Comment>(
  options: Parameters<typeof usePagedList<One>>[0],
  sendComment: (text: string, to: Comment | undefined) => Promise<unknown>,
) {
  const comments = usePagedList(options)

  /**
   * Returns the rows among which a sent text appears: the replies to a comment if the text is a reply, otherwise all comments.
   */
  const beside = ({ to }: CommentDraft, rows: readonly Comment[]): readonly { id: string; text: string }[] =>
    to ? (rows.find(({ id }) => id === to)?.replies ?? []) : rows

  const add = createAddOnce(
    async (page, written: CommentDraft) => ({
      data: [...beside(written, parsePage(await options.load(page)).rows)],
    }),
    'text',
  )
  const send = (text: string, to?: Comment) =>
    add({ text, to: to?.id }, () => sendComment(text, to), `${to?.id} ${text}`)

  return { comments, send }
}
