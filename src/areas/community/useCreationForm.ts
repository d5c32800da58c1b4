import { reactive } from 'vue'
import type { Ref } from 'vue'
import { checkReply, ReplyError, unwrap, messageIn } from '@/api/reply'
import { canChooseTeacher } from '@/areas/courses/records/account'
import { deepCopy, isDeepEqual } from '@/common/json'
import { mergeLatest } from '@/components/forms/mergeLatest'
import { useStepDraft } from '@/components/forms/useStepDraft'
import { useValidation } from '@/components/forms/useValidation'
import { useBackButton } from '@/components/page/useLeaveGuard'
import { useAction } from '@/components/requests/useAction'
import { confirm, toast } from '@/platform/dialogs'
import { back, backAfterDelay } from '@/platform/router'
import { getUser } from '@/store/service'
import { getUserDynamicList } from './api/community'
import { publishPost } from './api/creations'
import { findPost } from './findPost'
import { creationAuthorId } from './records/creation'
import {
  toCreationDraft,
  toCreationPayload,
  hasTextOrVideo,
  validateCreation,
  newCreation,
} from './records/creationDraft'
import type { CreationDraft } from './records/creationDraft'
import { picturesOf } from './records/post'
import type { Post } from './records/post'

/** What a teacher writes, or somebody else for him: a new post, or a stored one. The phone keeps it until it is published. */
export function useCreationForm(post?: Post): {
  draft: CreationDraft
  publish: () => Promise<void>
  busy: Ref<boolean>
  leave: () => Promise<void>
} {
  const read = post ? toCreationDraft(post) : newCreation()
  /**
   * What is found again knows what the stored one was `before`, since a colleague may have changed it meanwhile. A new one has
   * an `id` only when it is there without an answer: then it is changed instead of published twice.
   */
  const draft = reactive({ ...deepCopy(read), before: read, id: post?.dynamic_id ?? '' })

  /** Whoever changes a stored one for its author leaves it in his name. */
  const authorNameFor = ({ creator }: CreationDraft) =>
    post && canChooseTeacher() && creator === read.creator
      ? { nickName: post.user_name ?? '', avatar: post.headimg_url ?? '' }
      : (getUser() ?? {})

  const toPayload = (creation: CreationDraft, id = draft.id) => ({
    ...toCreationPayload(creation, authorNameFor(creation), id),
    user_id: creationAuthorId(creation.creator),
  })

  /** By its cover: each has an address of its own. */
  async function findPublished({ cover, author }: { cover?: string; author?: string }) {
    const posts = await unwrap(getUserDynamicList(author!))
    return posts?.list?.find((one) => picturesOf(one)[0] === cover)
  }

  async function isPublished(sent: Parameters<typeof findPublished>[0]) {
    const stored = await (draft.id ? findPost(draft.id) : findPublished(sent))
    if (!stored) return false
    const { dynamic_id } = stored
    const isDone = isDeepEqual(toPayload(toCreationDraft(stored), dynamic_id), toPayload(draft, dynamic_id))
    // The form is for the next one otherwise, which must not take its place.
    if (!isDone) draft.id = dynamic_id
    return isDone
  }

  /** A colleague may have changed the rest of a stored one meanwhile. */
  async function latest() {
    if (!post) return draft
    const readNow = async () => {
      const now = await findPost(post.dynamic_id)
      if (!now) throw new ReplyError('帖子已不存在')
      return toCreationDraft(now)
    }
    return mergeLatest<CreationDraft>(readNow, draft.before, deepCopy(draft))
  }

  const start = deepCopy(draft)
  const kept = useStepDraft('creation', post?.dynamic_id ?? '', draft, isPublished)
  const { validate, isWaiting } = useValidation(() => validateCreation(draft, canChooseTeacher()))

  const { act: publish, busy } = useAction(async () => {
    if (!validate()) return
    let word = ''
    await kept.once(
      async () => {
        word = messageIn(checkReply(await publishPost(toPayload(await latest()))))
      },
      () => ({ cover: draft.imgs[0], author: creationAuthorId(draft.creator) }),
    )
    toast(word || '发布成功')
    await backAfterDelay(1500)
  })

  async function leave() {
    const wouldLose =
      (hasTextOrVideo(draft) && !isDeepEqual(draft, start)) || (draft.kind === 'video' && isWaiting())
    if (wouldLose && !busy.value) {
      const isSure = await confirm('确定退出发布吗？', '退出', { cancelText: '继续编辑' })
      if (!isSure) return
    }
    kept.end()
    back()
  }
  useBackButton(leave)

  return { draft, publish, busy, leave }
}
