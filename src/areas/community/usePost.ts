import { checkReply } from '@/api/reply'
import { useRecord } from '@/components/requests/useRecord'
import { getDynamicDetail } from './api/community'
import { follows, praises } from './marks'
import { isThere } from './records/post'

/** A post, whose answer knows whether the reader has praised it and follows its author. */
export function usePost(dynamic_id: string, user_id: string) {
  let finishRead: {
    praise: ReturnType<typeof praises.startRead>
    follow: ReturnType<typeof follows.startRead>
  }
  return useRecord(
    async () => {
      finishRead = { praise: praises.startRead(dynamic_id), follow: follows.startRead(user_id) }
      const reply = checkReply(await getDynamicDetail(dynamic_id))
      return isThere(reply.data) ? reply : { ...reply, data: null }
    },
    {
      refreshOnShow: true,
      keep(post) {
        finishRead.praise(post?.is_praise)
        finishRead.follow(post?.is_follow)
      },
    },
  )
}
