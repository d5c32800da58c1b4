import { picturesOf } from './post'
import type { Post } from './post'

/** Draft of a post. The request contains the draft as JSON. */
export interface PostDraft {
  title: string
  content: string
  is_top: 1
  imgs: string[]
  video: string[]
  goods_ids: 0
  /** Ids of the categories, in the order in which the user chose them. */
  category_ids: string[]
  topic_ids: string[]
  /** Missing for a new post. */
  dynamic_id?: string
}

/**
 * Creates the draft with which the form starts. The categories of a stored post aren't copied, so the user has to choose them
 * again.
 */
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
