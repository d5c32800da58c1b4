import { isOn } from '@/common/codes'
import type { Switch } from '@/common/codes'
import type { Comment, Reply } from '@/components/comments/comment'

/** A comment on a course, or a reply to a comment. */
export interface DiscussionRow {
  id: string
  /** Id of the comment that a reply belongs to. Empty if the row is a comment. */
  parent_id?: string | null
  user_name?: string | null
  user_image?: string | null
  content?: string | null
  created_at?: string | null
  /** Whether the reply is addressed to the person in `replayName`. */
  isReply?: Switch
  replayName?: string | null
}

const toComment = (row: DiscussionRow): Comment => ({
  id: row.id,
  author: row.user_name ?? '',
  avatar: row.user_image,
  text: row.content ?? '',
  time: row.created_at ?? '',
  replies: [],
})

const toCommentReply = ({ id, user_name, isReply, replayName, content }: DiscussionRow): Reply => ({
  id,
  by: `${user_name ?? ''}${isOn(isReply) ? `-回复${replayName ?? ''}` : ''}：`,
  text: content ?? '',
})

/** Groups replies under their comments. The back end returns comments and replies in one list. */
export function toCommentThreads(rows: readonly DiscussionRow[]): Comment[] {
  const first = rows.filter(({ parent_id }) => !parent_id)
  // The back end sends ids sometimes as numbers and sometimes as text. Replies are matched with their comments by id, so all ids
  // are converted to text.
  const threads = new Map(first.map((row) => [String(row.id), toComment(row)]))
  for (const row of rows)
    if (row.parent_id) threads.get(String(row.parent_id))?.replies.push(toCommentReply(row))
  return [...threads.values()]
}
