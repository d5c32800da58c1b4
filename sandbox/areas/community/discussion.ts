/*
 * Lists, adds and likes comments on community posts. Comments store only the author's id, and the
 * name and picture are looked up for each reply. Likes go into the same store as likes of posts,
 * with the comment's id as the target.
 */
import type { EndpointGroup } from '../../api.ts'
import { refuse } from '../../framework/refusal.ts'
import { timeText } from '../../framework/values.ts'
import { findPersonProfile } from './people.ts'
import { sortNewestFirst } from './views.ts'

export const postCommentEndpoints: EndpointGroup = (api, store) => {
  const { postComments, posts, praises } = store

  api.script<{ condition: string }>(
    'community.getCommunityDynamicCommentList',
    ({ user, fields: { condition } }) => {
      const { dynamic_id } = JSON.parse(condition) as { dynamic_id: string }
      const found = postComments.rows.filter((comment) => comment.dynamic_id === String(dynamic_id))
      return {
        list: sortNewestFirst(found).map(({ id, user_id, comment, created_at }) => {
          // The lookup refuses an unknown id, so each comment's author must exist as a user or
          // customer, or the whole list is refused.
          const { nick_name, headimg_url } = findPersonProfile(store, user_id)
          return {
            comment_id: id,
            comment,
            user_name: nick_name,
            headimg_url,
            created_at,
            is_praise: praises.has(user?.id, id),
            praise_total: praises.count(id),
          }
        }),
        count: found.length,
      }
    },
  )

  api.script<{ comment: string }>('community.addCommunityComment', ({ user, fields }) => {
    const { dynamic_id, comment } = JSON.parse(fields.comment) as Record<string, string>
    if (!posts.rows.some(({ id }) => id === String(dynamic_id))) refuse('该帖子已删除')
    // Exactly 500 characters pass. Empty text is refused further down.
    if (comment && comment.length > 500) refuse('评论不能超过500字')
    // The sign-in and empty-text checks run while the new row is being built, so a refusal leaves
    // the table unchanged.
    postComments.add({
      dynamic_id: String(dynamic_id),
      user_id: (user ?? refuse('请先登录')).id,
      comment: comment || refuse('请填写回复内容'),
      created_at: timeText(),
    })
    return null
  })

  api.script<{ comment_id: string; action_type: number }>(
    'community.setCommunityDynamicCommentPraise',
    ({ user, fields: { comment_id, action_type } }) => {
      praises.set((user ?? refuse('请先登录')).id, String(comment_id), Number(action_type) === 1)
      return null
    },
  )
}
