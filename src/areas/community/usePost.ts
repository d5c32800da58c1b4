import { checkReply } from '@/api/reply'
import { useRecord } from '@/components/requests/useRecord'
import { getDynamicDetail } from './api/community'
import { follows, praises } from './marks'
import { isThere } from './records/post'

/** A post, whose answer knows whether the reader has praised it and follows its author. */
export function usePost(dynamic_id: string, user_id: string) {
  let heard: { praise: ReturnType<typeof praises.hear>; follow: ReturnType<typeof follows.hear> }
  return useRecord(
    async () => {
      heard = { praise: praises.hear(dynamic_id), follow: follows.hear(user_id) }
      const reply = checkReply(await getDynamicDetail(dynamic_id))
      return isThere(reply.data) ? reply : { ...reply, data: null }
    },
    {
      refreshOnShow: true,
      keep(post) {
        heard.praise(post?.is_praise)
        heard.follow(post?.is_follow)
      },
    },
  )
}
