import { is } from '@/common/codes'
import type { Code } from '@/common/codes'

/** Likes of a post or comment. */
export interface Praised {
  /** 1: the signed-in user has liked the post or comment. */
  is_praise?: Code | null
  praise_total?: Code | null
}

export interface Post extends Praised {
  dynamic_id: string
  /** Id of the author. */
  user_id?: Code | null
  user_name?: string | null
  headimg_url?: string | null
  title?: string | null
  /** Plain text, or HTML if the post was written in the text editor. */
  content?: string | null
  /** Addresses of pictures. The first is the cover. */
  imgs?: string[] | null
  video?: string[] | null
  topics?: Topic[] | null
  status?: Code | null
  comment_total?: Code | null
  /** 1: the signed-in user follows the author. Missing in lists. */
  is_follow?: Code | null
  created_at?: string | null
  updated_at?: string | null
}

export interface Topic {
  topic_id: string
  topic_name?: string | null
  imgs?: string[] | null
  browse_total?: Code | null
}

export interface PostCategory {
  id: string
  category_name?: string | null
}

export interface PostComment extends Praised {
  comment_id: string
  comment?: string | null
  user_name?: string | null
  headimg_url?: string | null
  created_at?: string | null
}

/** Profile of a community member. */
export interface Profile {
  nick_name?: string | null
  headimg_url?: string | null
  /** Introduction written by the member. */
  content?: string | null
  fans_total?: Code | null
  follow_total?: Code | null
  dynamic_total?: Code | null
  dynamic_praise_total?: Code | null
}

const toAddressList = (list: unknown): string[] =>
  Array.isArray(list) ? list.filter((one): one is string => typeof one === 'string' && one !== '') : []

/** Returns the addresses of the pictures. Invalid values are ignored. */
export const picturesOf = ({ imgs }: { imgs?: unknown }): string[] => toAddressList(imgs)

/** Returns the address of the post's video. A post has at most one video. */
export const videoOf = ({ video }: { video?: unknown }): string | undefined => toAddressList(video)[0]

/** Whether the post exists. Some back ends return an empty record for a deleted post. */
export const isExistingPost = (post: Post | null | undefined): post is Post =>
  Boolean(post && (post.title || post.content || picturesOf(post).length))

/**
 * Whether a text is HTML from a text editor. Only closing tags, line breaks and pictures count, because plain text can contain
 * "<" too, e.g. "a<b".
 */
export const isHtml = (text: string): boolean => /<\/[a-z][a-z\d]*\s*>|<(br|hr|img)\b[^>]*>/i.test(text)

/** Whether an id is valid. Some rows of the back end have no id or the id 0. They can't be opened. */
export const isValidId = (id: Code | null | undefined): boolean => Boolean(id) && !is(id, 0)

/** Converts categories to tabs, without duplicates. */
export const toDistinctCategoryTabs = (
  categories: readonly PostCategory[] | null | undefined,
): { value: string; label: string }[] =>
  (categories ?? [])
    .filter(({ id }, at, all) => isValidId(id) && all.findIndex((one) => is(one.id, id)) === at)
    .map(({ id, category_name }) => ({ value: id, label: category_name ?? '' }))

/** Returns the number of a topic's views as text. Numbers from 10,000 are rounded to ten thousands, e.g. 25300 → "3万". */
export function topicViewsText({ browse_total }: Pick<Topic, 'browse_total'>): string {
  const views = Number(browse_total) || 0
  return views < 10_000 ? String(views) : `${Math.round(views / 10_000)}万`
}
