/*
 * Registers the endpoints for categories, topics and posts: listing, details, publishing, editing
 * and liking. Community posts and marketing posts are in separate tables. The list reads one of
 * them, depending on the type, and the details search both, while publishing and editing touch
 * community posts only. Posts and filters arrive as JSON text inside a form field and are parsed
 * before use.
 */
import type { EndpointGroup } from '../../api.ts'
import { paginateForScript } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { distributionReply, scriptReply, jsonResponse } from '../../framework/replies.ts'
import { timeText } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import { findPersonProfile } from './people.ts'
import { postCategories, topics as sampleTopics } from './posts.samples.ts'
import type { Post } from './posts.samples.ts'
import { sortNewestFirst, toPostReply } from './views.ts'

/** Type code of marketing posts, which merchants share outside the community. */
const MATERIAL = 7

/**
 * Conditions of the post list, all optional. Those that are given must hold together, except that
 * `dynamic_id` replaces the check of `status`.
 */
interface PostFilter {
  type?: number
  category_id?: string
  topic_id?: string
  status?: number
  dynamic_id?: string[]
  /** Full or partial name of the author. */
  user_name?: string
}

/** Parses the JSON text with which a post is created or edited. `topic_ids` can be an array or comma-separated text. */
function parsePost(dynamic: string) {
  // Missing pictures, videos and topics become empty lists, so an edit without them clears them.
  // `category_ids` has no default on purpose of the spread below, which then adds no such key.
  const {
    dynamic_id,
    title,
    content,
    imgs = [],
    video = [],
    category_ids,
    topic_ids = [],
  } = JSON.parse(dynamic) as Partial<Post> & { dynamic_id?: string }
  if (!title || !content) refuse('标题和内容不能为空')
  // The declared type is an array, so the text form needs a cast. "a,,b" gives two ids, and empty
  // text gives none.
  const ids = typeof topic_ids === 'string' ? (topic_ids as string).split(',').filter(Boolean) : topic_ids
  return {
    dynamic_id,
    fields: {
      title,
      content,
      imgs,
      video,
      topic_ids: ids.map(String),
      ...(category_ids && { category_ids }),
    },
  }
}

export const postEndpoints: EndpointGroup = (api, store: Store) => {
  const { follows, materials, posts, praises, users } = store
  // Copies the topics, because `browse_total` is increased below. The shared sample constants stay
  // unchanged.
  const topics = sampleTopics.map((topic) => ({ ...topic }))

  api.script('community.getCommunityCategoryTree', () =>
    // This response has its `list` next to `code`, not in `data`.
    jsonResponse(JSON.stringify({ ...JSON.parse(distributionReply(0, '', null)), list: postCategories })),
  )
  api.script('community.getCommunityCategoryList', () => ({
    list: postCategories.map(({ id, category_name }) => ({ category_id: id, category_name })),
  }))
  api.script('community.getCommunityTopicList', () => ({ list: topics, count: topics.length }))
  api.script<{ topic_id: string }>('community.getCommunityTopicDetail', ({ fields }) => {
    const topic = topics.find(({ topic_id }) => topic_id === String(fields.topic_id)) ?? refuse('话题不存在')
    // Counts this view before replying, so a topic with 48 views returns 49.
    topic.browse_total++
    return topic
  })

  api.script<{ condition?: string; page?: number; limit?: number }>(
    'community.getCommunityDynamicList',
    ({ user, fields }) => {
      const {
        type,
        category_id,
        topic_id,
        status = 1,
        dynamic_id,
        user_name = '',
      } = JSON.parse(fields.condition ?? '{}') as PostFilter
      // The comparison is strict: `type` must be the number 7, and anything else selects community
      // posts.
      const rows: Post[] = type === MATERIAL ? materials.rows : posts.rows
      // An empty author name matches every post. When ids are given, posts of any status are
      // found.
      const found = rows.filter(
        (post) =>
          post.user_name.includes(user_name) &&
          (dynamic_id ? dynamic_id.includes(post.id) : post.status === status) &&
          (!category_id || post.category_ids.map(String).includes(category_id)) &&
          (!topic_id || post.topic_ids.includes(String(topic_id))),
      )
      // Pages are cut before comments are joined, so comments are collected only for the posts on
      // the requested page.
      const { list, ...counts } = paginateForScript(sortNewestFirst(found), fields)
      const comments = (post: Post) =>
        store.postComments.rows
          .filter((comment) => comment.dynamic_id === post.id)
          .map(({ id, comment, created_at }) => ({ comment_id: id, comment, created_at }))
      return {
        ...counts,
        list: list.map((post) => ({ ...toPostReply(store, post, user), comment: comments(post) })),
      }
    },
  )
  api.script<{ dynamic_id: string }>('community.getCommunityDynamicDetail', ({ user, fields }) => {
    const all: Post[] = [...posts.rows, ...materials.rows]
    const post = all.find(({ id }) => id === String(fields.dynamic_id)) ?? refuse('帖子不存在或已删除')
    // Follows are stored under the first account of a person, so the post's own `user_id` may be
    // the wrong key when the author has two accounts.
    const [author] = findPersonProfile(store, post.user_id).ids
    return { ...toPostReply(store, post, user), is_follow: follows.has(user?.id, author) }
  })

  api.script<{ dynamic: string; user_id?: string; user_name?: string; headimg_url?: string }>(
    'community.publishCommunityDynamic',
    ({ fields }) => {
      const { dynamic_id, fields: post } = parsePost(fields.dynamic)
      const now = timeText()
      if (dynamic_id) {
        // A post by a member of staff can only be edited by the author, the author's colleagues and administrators.
        const { user_id } = posts.get(String(dynamic_id))
        // A post can carry either the staff id or the linked customer id of its author, so both
        // are compared. Posts by plain customers find no user and skip the permission check.
        const author = users.rows.find(({ id, userId }) => [id, userId].includes(user_id))
        // Called for its refusal; the returned user is not needed.
        if (author) users.getIfAllowed(author.id)
        // Author, status and creation time are not passed, so the edit does not set them.
        posts.change({ ...post, id: String(dynamic_id), updated_at: now })
        return null
      }
      // Refuses an unknown author before anything is stored.
      const { nick_name, headimg_url } = findPersonProfile(store, fields.user_id)
      // `post` is spread last, so categories from the request replace the empty default.
      posts.add({
        user_id: fields.user_id,
        user_name: fields.user_name ?? nick_name,
        headimg_url: fields.headimg_url ?? headimg_url,
        category_ids: [],
        order_id: '',
        status: 1,
        created_at: now,
        updated_at: now,
        ...post,
      })
      return null
    },
  )

  api.script<{ dynamic_id: string; action_type: number }>(
    'community.setCommunityDynamicPraise',
    ({ user, fields: { dynamic_id, action_type } }) => {
      const isPraised = Number(action_type) === 1
      // Any action other than 1 takes the like back. Repeating the same action changes nothing,
      // because the store keeps a set of users for each target.
      praises.set((user ?? refuse('请先登录')).id, String(dynamic_id), isPraised)
      return jsonResponse(scriptReply(0, isPraised ? '点赞成功' : '已取消点赞', null))
    },
  )
}
