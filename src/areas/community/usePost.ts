import { checkReply } from '@/api/reply'
import { is } from '@/common/codes'
import { useRecord } from '@/components/requests/useRecord'
import type { Loaded } from '@/components/requests/useRecord'
import { usePage } from '@/platform/router'
import { getPostDetail } from './api/community'
import { isExistingPost } from './records/post'
import type { Post } from './records/post'
import { follows, praises } from './userMarks'

/** Loads a post. Also updates the stores of the user's likes (`praises`) and of the authors whom the user follows (`follows`). */
export function usePost(dynamic_id: string, authorId: string): Readonly<Loaded<Post>> {
  const { isFromLink } = usePage()
  let finishRead: {
    praise: ReturnType<typeof praises.startRead>
    follow: ReturnType<typeof follows.startRead>
  }
  return useRecord(
    async () => {
      finishRead = { praise: praises.startRead(dynamic_id), follow: follows.startRead(authorId) }
      const reply = checkReply(await getPostDetail(dynamic_id))
      // A link could contain the id of another user, who would then appear as the author.
      const isAuthorWrong = isFromLink && authorId && !is(reply.data?.user_id ?? authorId, authorId)
      return isExistingPost(reply.data) && !isAuthorWrong ? reply : { ...reply, data: null }
    },
    {
      refreshOnShow: true,
      onData(post) {
        finishRead.praise(post?.is_praise)
        finishRead.follow(post?.is_follow)
      },
    },
  )
}
