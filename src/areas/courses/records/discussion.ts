import { isOn } from '@/common/codes'
import type { Switch } from '@/common/codes'
import type { Comment, Reply } from '@/components/comments/comment'

/** A comment on a course, or an answer to one. */
export interface DiscussionRow {
  id: string
  /** The comment that it answers; empty for a comment. */
  parent_id?: string | null
  user_name?: string | null
  user_image?: string | null
  content?: string | null
  created_at?: string | null
  /** An answer that names whom it answers. */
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

/** Answers come in one row with the comments; each stands below its own. */
export function toCommentThreads(rows: readonly DiscussionRow[]): Comment[] {
  const first = rows.filter(({ parent_id }) => !parent_id)
  // Short ids come as numbers, and as texts.
  const threads = new Map(first.map((row) => [String(row.id), toComment(row)]))
  for (const row of rows)
    if (row.parent_id) threads.get(String(row.parent_id))?.replies.push(toCommentReply(row))
  return [...threads.values()]
}
