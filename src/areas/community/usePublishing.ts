import { isRefusal, taken } from '@/api/reply'
import { arrives } from '@/components/asking/lostAnswers'
import { useNewRows } from '@/components/asking/useNewRows'
import { getUser } from '@/store/service'
import { getUserDynamicList, publishDynamic } from './api/community'
import type { PostDraft } from './records/postDraft'

/**
 * Publishes a new post, or saves a stored one. Of a new one whose answer got lost, the author's newest posts tell whether it is
 * there: then it is saved again instead of published twice.
 */
export function usePublishing() {
  const newPosts = useNewRows(() => getUserDynamicList(String(getUser()?.id)), 'dynamic_id')
  const find = async ({ title, content }: PostDraft) =>
    (await newPosts()).find((one) => one.title === title && one.content === content)?.dynamic_id

  let unanswered: PostDraft | undefined
  let found: string | undefined

  return async (draft: PostDraft) => {
    if (unanswered) found = await find(unanswered)
    const post = found ? { ...draft, dynamic_id: found } : draft
    const send = () => taken(publishDynamic(post))
    // Saved twice, a stored post stays the same.
    const sendAgain = () => send().then(() => true)

    unanswered = post.dynamic_id ? undefined : post
    try {
      await arrives(send, post.dynamic_id ? sendAgain : async () => Boolean(await find(post)))
    } catch (failure) {
      if (isRefusal(failure)) unanswered = undefined
      throw failure
    }
  }
}
