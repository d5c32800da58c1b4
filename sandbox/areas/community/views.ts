import type { Store } from '../../store.ts'
import type { User } from '../shared/session.ts'
import { topics } from './posts.samples.ts'
import type { Post } from './posts.samples.ts'

/** Of posts of the same second the last one written comes first. */
export const sortNewestFirst = <R extends { created_at: string }>(rows: readonly R[]): R[] =>
  [...rows].reverse().sort((a, b) => (a.created_at < b.created_at ? 1 : a.created_at > b.created_at ? -1 : 0))

/** A post as lists give it. Whoever doesn't say who he is has praised nothing. */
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
