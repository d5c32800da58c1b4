import { is } from '@/common/codes'
import type { Code } from '@/common/codes'

/** What readers can praise: a post or a comment. */
export interface Praised {
  /** 1 when the user who asks has praised it. */
  is_praise?: Code | null
  praise_total?: Code | null
}

/** A post of the community. */
export interface Post extends Praised {
  dynamic_id: string
  /** The author. */
  user_id?: Code | null
  user_name?: string | null
  headimg_url?: string | null
  title?: string | null
  /** Plain text, or HTML when it was written in the text editor. */
  content?: string | null
  /** The first is the cover. */
  imgs?: string[] | null
  video?: string[] | null
  topics?: Topic[] | null
  status?: Code | null
  comment_total?: Code | null
  /** 1 when the user who asks follows the author. Lists don't have it. */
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

/** What the community knows about one of its users. */
export interface Profile {
  nick_name?: string | null
  headimg_url?: string | null
  /** How the user introduces himself. */
  content?: string | null
  fans_total?: Code | null
  follow_total?: Code | null
  dynamic_total?: Code | null
  dynamic_praise_total?: Code | null
}

const toAddressList = (list: unknown): string[] =>
  Array.isArray(list) ? list.filter((one): one is string => typeof one === 'string' && one !== '') : []

/** What isn't a list counts as no pictures. */
export const picturesOf = ({ imgs }: { imgs?: unknown }): string[] => toAddressList(imgs)

/** A post has one video at most. */
export const videoOf = ({ video }: { video?: unknown }): string | undefined => toAddressList(video)[0]

/** Some back ends answer with an empty record for a post that is gone. */
export const isExistingPost = (post: Post | null | undefined): post is Post =>
  Boolean(post && (post.title || post.content || picturesOf(post).length))

/**
 * Whether a text was written in an editor with formats: its lines are paragraphs, not line breaks. Editors close what they
 * open; "a<b" is from a keyboard.
 */
export const isHtml = (text: string): boolean => /<\/[a-z][a-z\d]*\s*>|<(br|hr|img)\b[^>]*>/i.test(text)

/** The service has rows without an id, or with 0 for one: nothing could be done with them. */
export const isValidId = (id: Code | null | undefined): boolean => Boolean(id) && !is(id, 0)

/** Each category once, as tabs. */
export const toDistinctCategoryTabs = (
  categories: readonly PostCategory[] | null | undefined,
): { value: string; label: string }[] =>
  (categories ?? [])
    .filter(({ id }, at, all) => isValidId(id) && all.findIndex((one) => is(one.id, id)) === at)
    .map(({ id, category_name }) => ({ value: id, label: category_name ?? '' }))

/** How often a topic was viewed: from 10,000 on in whole ten thousands. */
export function topicViewsText({ browse_total }: Pick<Topic, 'browse_total'>): string {
  const views = Number(browse_total) || 0
  return views < 10_000 ? String(views) : `${Math.round(views / 10_000)}万`
}
