import { isRefusal, unwrap } from '@/api/reply'
import { isEquivalent } from '@/common/compare'
import { sendAndVerify, askServerOrUserIfDone } from '@/components/requests/lostAnswers'
import { trackNewRows } from '@/components/requests/newRows'
import { getUser } from '@/store/service'
import { getUserDynamicList, savePost } from './api/community'
import type { PostDraft } from './records/postDraft'

/**
 * Returns a function that publishes a new post or saves a stored one. If the response for a new post gets lost, the function
 * searches the author's latest posts, so that the post isn't published twice.
 */
export function usePublishOrUpdatePost(): (postWithUploadedFiles: PostDraft) => Promise<void> {
  const tracking = trackNewRows(() => getUserDynamicList(String(getUser()?.id)), 'dynamic_id')
  let unanswered: PostDraft | undefined
  let found: string | undefined

  async function isThere({ title, content }: PostDraft) {
    const findNewPosts = await tracking
    const posts = await findNewPosts()
    found = posts?.find(
      (one) => isEquivalent(one.title, title) && isEquivalent(one.content, content),
    )?.dynamic_id
    return posts && Boolean(found)
  }

  return async (draft: PostDraft) => {
    await tracking
    const before = unanswered
    if (before) await askServerOrUserIfDone(() => isThere(before))
    const post = found ? { ...draft, dynamic_id: found } : draft
    const send = () => unwrap(savePost(post))
    // Saving a stored post twice does no harm, so the request is simply repeated.
    const sendAgain = () => send().then(() => true)

    unanswered = post.dynamic_id ? undefined : post
    try {
      await sendAndVerify(send, post.dynamic_id ? sendAgain : () => isThere(post))
    } catch (failure) {
      if (isRefusal(failure)) unanswered = undefined
      throw failure
    }
  }
}
