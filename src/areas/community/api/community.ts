/*
 * Sends the community's requests for posts, topics, comments, likes and follows through
 * `communityRequest` and returns the replies as they come, so callers such as `findPost` unwrap
 * and check them. Lists are requested without the user's id, whereas single posts, comments,
 * likes, follows and saved posts go out with the `asUser` option. The method names are exported,
 * because the requests for teachers' posts send some of them through another client.
 */
import { communityRequest } from '@/api/clients/packages'
import type { ScriptReply } from '@/api/reply'
import type { Code } from '@/common/codes'
import { getUser } from '@/store/service'
import type { PostCategory, Post, PostComment, Profile, Topic } from '../records/post'

export const communityMethodNames = {
  GET_COMMUNITY_CATEGORY_TREE: 'community.getCommunityCategoryTree',
  GET_COMMUNITY_DYNAMIC_LIST: 'community.getCommunityDynamicList',
  PUBLISH_COMMUNITY_DYNAMIC: 'community.publishCommunityDynamic',
  GET_COMMUNITY_DYNAMIC_DETAIL: 'community.getCommunityDynamicDetail',
  GET_COMMUNITY_TOPIC_LIST: 'community.getCommunityTopicList',
  GET_COMMUNITY_TOPIC_DETAIL: 'community.getCommunityTopicDetail',
  GET_COMMUNITY_DYNAMIC_COMMENT_LIST: 'community.getCommunityDynamicCommentList',
  SET_COMMUNITY_DYNAMIC_COMMENT_PRAISE: 'community.setCommunityDynamicCommentPraise',
  ADD_COMMUNITY_COMMENT: 'community.addCommunityComment',
  SET_COMMUNITY_DYNAMIC_PRAISE: 'community.setCommunityDynamicPraise',
  GET_USER_INFO: 'community.getUserInfo',
  SET_USER_FOLLOW: 'community.setUserFollow',
  GET_USER_DYNAMIC_LIST: 'community.getUserDynamicList',
  getCommunityCategoryList: 'community.getCommunityCategoryList',
  delCommunityDynamic: 'community.delCommunityDynamic',
} as const

const names = communityMethodNames

/**
 * Reply of a list request. The payload itself can be null, and so can `list` and `count`, so
 * callers need a fallback before they read rows.
 */
type ListOf<Row> = Promise<ScriptReply<{ list?: Row[] | null; count?: Code | null } | null>>

/** Request option that adds the signed-in user's id. */
const asUser = { isGetIdAuto: true }
/**
 * `as const` keeps "POST" as a literal type. Without it, `httpMethod` would widen to `string`.
 */
const changeAsUser = { ...asUser, httpMethod: 'POST' } as const

/** Loads the post categories. This response has its `list` next to `code`, not in `data`. */
export const getCategoryTree = (
  fields: { view_range?: 2 } = {},
): Promise<ScriptReply<unknown> & { list?: PostCategory[] | null }> =>
  communityRequest<unknown>(names.GET_COMMUNITY_CATEGORY_TREE, fields) as Promise<
    ScriptReply & { list?: PostCategory[] | null }
  >

/**
 * Shared by `getPosts` and `getPostsOnTopic`. Their filters by category, topic and status go into
 * `condition` as JSON text, and paging stays beside it. `JSON.stringify` drops undefined values,
 * so `getPosts(1)` sends the condition `{"status":1}` and thereby asks for all categories.
 */
const getPostList = (fields: object): ListOf<Post> =>
  communityRequest(names.GET_COMMUNITY_DYNAMIC_LIST, { ...fields })

/** Loads a page of public posts, either of one category or of all. */
export const getPosts = (page: number, category_id?: string): ListOf<Post> =>
  getPostList({
    page,
    limit: 10,
    sort: 'asc',
    view_range: 2,
    condition: JSON.stringify({ category_id, status: 1 }),
  })

/**
 * Asks for the first 10 posts only. Unlike `getPosts`, it sends no `status`, `view_range` or
 * `sort`.
 */
export const getPostsOnTopic = (topic_id: string): ListOf<Post> =>
  getPostList({ condition: JSON.stringify({ topic_id }), page: 1, limit: 10 })

/**
 * Sent as the user, because `is_praise` and `is_follow` in the reply depend on who asks. A deleted
 * post can arrive as an empty record, so check the result with `isExistingPost`.
 */
export const getPostDetail = (dynamic_id: string): Promise<ScriptReply<Post | null>> =>
  communityRequest(names.GET_COMMUNITY_DYNAMIC_DETAIL, { dynamic_id }, asUser)

export const getTopicList = (): ListOf<Topic> =>
  communityRequest(names.GET_COMMUNITY_TOPIC_LIST, { is_recommend: '0' })

/**
 * Passes the user's id as an ordinary field instead of using `asUser`. Without a signed-in user,
 * the id is 0.
 */
export const getTopicDetail = (topic_id: string): Promise<ScriptReply<Topic | null>> =>
  communityRequest(names.GET_COMMUNITY_TOPIC_DETAIL, { topic_id, user_id: getUser()?.id ?? 0 })

/**
 * Sends neither paging nor the user's id, so the rows can't tell which comments this user has
 * liked. `praises` remembers that while the app is open.
 */
export const getCommentList = (dynamic_id: string): ListOf<PostComment> =>
  communityRequest(names.GET_COMMUNITY_DYNAMIC_COMMENT_LIST, { condition: JSON.stringify({ dynamic_id }) })

/**
 * The outer `comment` field is JSON text with the post's id and a `comment` of its own, e.g.
 * `{"dynamic_id":"8","comment":"Hi"}`.
 */
export const addComment = (dynamic_id: string, comment: string): Promise<ScriptReply<unknown>> =>
  communityRequest(
    names.ADD_COMMUNITY_COMMENT,
    { comment: JSON.stringify({ dynamic_id, comment }) },
    { ...asUser, httpMethod: 'POST' },
  )

/** Likes a comment (1) or removes the like (0). */
export const setCommentPraise = (comment_id: string, action_type: 0 | 1): Promise<ScriptReply<unknown>> =>
  communityRequest(names.SET_COMMUNITY_DYNAMIC_COMMENT_PRAISE, { comment_id, action_type }, changeAsUser)

/**
 * Takes the wanted state, as `setCommentPraise` does: 1 likes the post, 0 removes the like. It
 * doesn't update `praises`.
 */
export const setPostPraise = (dynamic_id: string, action_type: 0 | 1): Promise<ScriptReply<unknown>> =>
  communityRequest(names.SET_COMMUNITY_DYNAMIC_PRAISE, { dynamic_id, action_type }, changeAsUser)

/**
 * Unless `asSignedInUser` is set, `isGetIdAuto` is explicitly false. The default `{}` lets callers
 * omit the options.
 */
export const getUserInfo = (
  query_user_id: string,
  { asSignedInUser = false } = {},
): Promise<ScriptReply<Profile | null>> =>
  communityRequest(names.GET_USER_INFO, { query_user_id }, { isGetIdAuto: asSignedInUser })

/** Follows a user ("1") or stops following ("0" or "-1", depending on the page). */
export const setUserFollow = (
  follow_user_id: string,
  action_type: '1' | '0' | '-1',
): Promise<ScriptReply<unknown>> =>
  communityRequest(names.SET_USER_FOLLOW, { follow_user_id, action_type }, changeAsUser)

export const getUserDynamicList = (query_user_id: string): ListOf<Post> =>
  communityRequest(names.GET_USER_DYNAMIC_LIST, { query_user_id, page: 1, limit: 10 })

/**
 * Maximum length of a post in the address of a GET request. Servers may refuse longer addresses, so longer posts are sent with
 * POST.
 */
const LONGEST_IN_ADDRESS = 4000

/** Saves a post, or adds one if `dynamic_id` is missing. */
export function savePost(post: object): Promise<ScriptReply<unknown>> {
  // The length is measured after encoding, because an address contains the encoded text. A Chinese
  // character such as "花" becomes the 9 characters `%E8%8A%B1`, so 445 of them (4005) already
  // exceed the limit and switch to POST.
  const dynamic = JSON.stringify(post)
  const httpMethod = encodeURIComponent(dynamic).length > LONGEST_IN_ADDRESS ? 'POST' : 'GET'
  // `writes` is set for both methods, since a GET alone wouldn't show that the request changes
  // data.
  return communityRequest(
    names.PUBLISH_COMMUNITY_DYNAMIC,
    { dynamic },
    { ...asUser, httpMethod, writes: true },
  )
}
