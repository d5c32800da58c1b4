import type { Switch } from '@/common/codes'

/** A comment on a course, or an answer to one. */
export interface Discussed {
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
