import { quietly } from '@/api/ask'
import { isRefusal, taken } from '@/api/reply'
import { arrives } from '@/components/asking/lostAnswers'
import { usePagedList } from '@/components/asking/usePagedList'
import type { Comment } from '@/components/comments/comment'
import { t } from '@/locales'
import { toast } from '@/platform/dialogs'
import { addComment, getCommentList } from './api/community'
import type { PostComment, Praised } from './records/post'
import { timeAgo } from './records/timeAgo'

const shown = (said: PostComment): Comment & Praised => ({
  id: String(said.comment_id),
  author: said.user_name || t('themeActivity.name'),
  portrait: said.headimg_url,
  text: said.comment ?? '',
  time: timeAgo(said.created_at),
  replies: [],
  is_praise: said.is_praise,
  praise_total: said.praise_total,
})

/** What readers say about a post. They come all at once. */
export function useDiscussion(dynamic_id: string) {
  const read = async () => ((await taken(getCommentList(dynamic_id)))?.list ?? []).map(shown)
  const comments = usePagedList({
    load: async () => ({ data: { list: await read(), end: true } }),
    refreshOnShow: true,
  })

  /** A text whose answer got lost, and the comments that stood there before it. */
  let lost: { text: string; before?: ReadonlySet<string> } | undefined

  async function send(text: string) {
    const isAgain = lost?.text === text
    // As long as the others are unread, one of them could be taken for it.
    const known = comments.ended ? new Set(comments.rows.map(({ id }) => id)) : undefined
    const before = isAgain ? lost?.before : known
    const hasArrived = async () =>
      before !== undefined &&
      (await read()).some((comment) => comment.text.trim() === text.trim() && !before.has(comment.id))

    if (!isAgain || !(await quietly(hasArrived)))
      await arrives(() => taken(addComment(dynamic_id, text)), hasArrived).catch((failure) => {
        lost = isRefusal(failure) ? undefined : { text, before }
        throw failure
      })
    lost = undefined
    toast(t('themeDetail.Sendingsucceeded'))
  }

  return { comments, send }
}
