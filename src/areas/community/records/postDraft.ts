import { picturesOf } from './post'
import type { Post } from './post'

/** A post as it is published, its fields in the order in which they are sent. */
export interface PostDraft {
  title: string
  content: string
  is_top: 1
  imgs: string[]
  video: string[]
  goods_ids: 0
  /** In the order in which they were chosen. */
  category_ids: string[]
  topic_ids: string[]
  /** A new post has none. */
  dynamic_id?: string
}

/** What the form begins with. A stored post keeps its topics and its video; its categories are chosen anew. */
export const toPostDraft = (post: Partial<Post> = {}): PostDraft => ({
  title: post.title ?? '',
  content: post.content ?? '',
  is_top: 1,
  imgs: picturesOf(post),
  video: post.video ?? [],
  goods_ids: 0,
  category_ids: [],
  topic_ids: (post.topics ?? []).map(({ topic_id }) => topic_id),
  dynamic_id: post.dynamic_id,
})
