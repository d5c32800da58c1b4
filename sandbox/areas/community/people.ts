import type { EndpointGroup } from '../../api.ts'
import { paginateForScript } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { scriptReply, jsonResponse } from '../../framework/replies.ts'
import type { Store } from '../../store.ts'
import type { Post } from './posts.samples.ts'
import { sortNewestFirst, toPostReply } from './views.ts'

/** Profile of a community member. A member can have two accounts: one for work and one as a customer. */
interface PersonProfile {
  /** Ids of the member's accounts. Other members follow the first account. */
  ids: [string, ...string[]]
  nick_name: string
  headimg_url: string
}

/** Returns the profile of a user or customer. Refuses the request if the id is unknown. */
export function findPersonProfile({ customers, users }: Store, userOrCustomerId: unknown): PersonProfile {
  const id = String(userOrCustomerId)
  const user = users.rows.find((one) => [one.id, one.userId].includes(id))
  const customer = customers.rows.find((one) => one.id === (user?.userId ?? id))
  if (!user && !customer) return refuse('用户不存在')
  return {
    ids: [user?.id, customer?.id].filter((one) => one !== undefined) as [string, ...string[]],
    nick_name: user?.nickName ?? customer?.nickName ?? '',
    headimg_url: user?.avatar ?? customer?.headimgUrl ?? '',
  }
}

export const communityUserEndpoints: EndpointGroup = (api, store) => {
  const { follows, posts, praises } = store
  const isListed = ({ status }: Post) => status === 1
  const writtenBy = (id: string) => {
    const { ids } = findPersonProfile(store, id)
    return posts.rows.filter((post) => isListed(post) && ids.includes(post.user_id))
  }

  api.script<{ query_user_id: string }>('community.getUserInfo', ({ fields: { query_user_id } }) => {
    const { ids, nick_name, headimg_url } = findPersonProfile(store, query_user_id)
    const own = writtenBy(query_user_id)
    return {
      nick_name,
      headimg_url,
      content: own.length > 7 ? '开店八年，喜欢把试过的办法写下来。' : '',
      fans_total: follows.count(ids[0]),
      follow_total: follows.countBy(ids[0]),
      dynamic_total: own.length,
      dynamic_praise_total: own.reduce((sum, post) => sum + praises.count(post.id), 0),
    }
  })

  api.script<{ follow_user_id: string; action_type: string }>(
    'community.setUserFollow',
    ({ user, fields: { follow_user_id, action_type } }) => {
      const follower = user?.id ?? refuse('请先登录')
      const [author] = findPersonProfile(store, follow_user_id).ids
      if (follower === author) refuse('不能关注自己')
      const isFollowed = String(action_type) === '1'
      follows.set(follower, author, isFollowed)
      return jsonResponse(scriptReply(0, isFollowed ? '关注成功' : '已取消关注', null))
    },
  )

  // The pages for teachers' posts send the author's id as `user_id` and the signed-in user's id as `query_user_id`. If the
  // author's id is missing, all posts by teachers are returned.
  api.script<{
    query_user_id?: string
    user_id?: string
    user_token?: string
    page?: number
    limit?: number
  }>('community.getUserDynamicList', ({ user, fields }) => {
    const author = fields.user_id || (fields.user_token ? '' : fields.query_user_id)
    const byTeachers = new Set(store.teachers.rows.flatMap((one) => [one.b_user_id, one.c_user_id]))
    const found = author
      ? writtenBy(author)
      : posts.rows.filter((post) => isListed(post) && byTeachers.has(post.user_id))
    return paginateForScript(
      sortNewestFirst(found).map((post) => toPostReply(store, post, user)),
      fields,
    )
  })
}
