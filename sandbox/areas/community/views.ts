import type { Store } from '../../store.ts'
import type { User } from '../shared/session.ts'
import { topics } from './posts.samples.ts'
import type { Post } from './posts.samples.ts'

/** Sorts rows by creation time, newest first. If times are equal, the row that was added last comes first. */
export const sortNewestFirst = <R extends { created_at: string }>(rows: readonly R[]): R[] =>
  [...rows].reverse().sort((a, b) => (a.created_at < b.created_at ? 1 : a.created_at > b.created_at ? -1 : 0))

/** Converts a post to the format of the post lists. `is_praise` is 1 if the user likes the post, otherwise 0. */
export function toPostReply({ postComments, praises }: Store, post: Post, user?: User) {
  const { id, ...fields } = post
  return {
    dynamic_id: id,
    ...fields,
    topics: topics.filter(({ topic_id }) => post.topic_ids.includes(topic_id)),
    is_praise: praises.has(user?.id, id),
    praise_total: praises.count(id),
    comment_total: postComments.rows.filter(({ dynamic_id }) => dynamic_id === id).length,
  }
}
