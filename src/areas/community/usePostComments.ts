import { unwrap } from '@/api/reply'
import type { Comment } from '@/components/comments/comment'
import { useComments } from '@/components/comments/useComments'
import type { PagedList } from '@/components/requests/usePagedList'
import { t } from '@/locales'
import { toast } from '@/platform/dialogs'
import { addComment, getCommentList } from './api/community'
import type { PostComment, Praised } from './records/post'
import { timeAgo } from './records/timeAgo'

const toComment = (said: PostComment): Comment & Praised => ({
  id: String(said.comment_id),
  author: said.user_name || t('themeActivity.name'),
  avatar: said.headimg_url,
  text: said.comment ?? '',
  time: timeAgo(said.created_at),
  replies: [],
  is_praise: said.is_praise,
  praise_total: said.praise_total,
})

/** Loads all comments on a post, and sends new ones. */
export function usePostComments(dynamic_id: string): {
  comments: PagedList<Comment & Praised>
  send: (text: string) => Promise<void>
} {
  const { comments, send } = useComments(
    {
      async load() {
        const said = await unwrap(getCommentList(dynamic_id))
        return { data: { list: (said?.list ?? []).map(toComment), end: true } }
      },
      refreshOnShow: true,
    },
    (text) => unwrap(addComment(dynamic_id, text)),
  )
  return {
    comments,
    async send(text: string) {
      await send(text)
      toast(t('themeDetail.Sendingsucceeded'))
    },
  }
}
