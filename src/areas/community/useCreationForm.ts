import { reactive } from 'vue'
import type { Ref } from 'vue'
import { checkReply, ReplyError, unwrap, messageIn } from '@/api/reply'
import { canChooseTeacher } from '@/areas/courses/records/account'
import { isEquivalent } from '@/common/compare'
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

/** State of the form for a teacher's new or stored post. The phone keeps the draft until the post is published or discarded. */
export function useCreationForm(post?: Post): {
  draft: CreationDraft
  publish: () => Promise<void>
  busy: Ref<boolean>
  leave: () => Promise<void>
} {
  const read = post ? toCreationDraft(post) : newCreation()
  /**
   * Draft with two further fields, which the phone stores together with the draft.
   * `before`: the post as it was loaded. It shows which fields the user has changed.
   * `id`: id of the stored post, empty for a new post. If a new post was published but the response got lost, `id` is set, so
   * that the next attempt updates the post.
   */
  const draft = reactive({ ...deepCopy(read), before: read, id: post?.dynamic_id ?? '' })

  /**
   * Returns the author's name and avatar for the request. If the user edits a post of another author, the author's name and
   * avatar stay.
   */
  const authorNameFor = ({ creator }: CreationDraft) =>
    post && canChooseTeacher() && creator === read.creator
      ? { nickName: post.user_name ?? '', avatar: post.headimg_url ?? '' }
      : (getUser() ?? {})

  const toPayload = (creation: CreationDraft, id = draft.id) => ({
    ...toCreationPayload(creation, authorNameFor(creation), id),
    user_id: creationAuthorId(creation.creator),
  })

  /** Finds a published post by the address of its cover, because each uploaded cover has its own address. */
  async function findPublished({ cover, author }: { cover?: string; author?: string }) {
    const posts = await unwrap(getUserDynamicList(author!))
    return posts?.list?.find((one) => isEquivalent(picturesOf(one)[0], cover))
  }

  async function isPublished(sent: Parameters<typeof findPublished>[0]) {
    // Copies the post, because on a slow network, the user can write the next post before the result is known.
    const checked = deepCopy(draft)
    const stored = await (draft.id ? findPost(draft.id) : findPublished(sent))
    if (!stored) return false
    const { dynamic_id } = stored
    const isDone = isEquivalent(
      toPayload(toCreationDraft(stored), dynamic_id),
      toPayload(checked, dynamic_id),
    )
    // If the user has changed the post since it was published, the next attempt must update it instead of publishing a second
    // post.
    if (!isDone) draft.id = dynamic_id
    return isDone
  }

  /** Returns the draft, merged with the changes that colleagues have made to the stored post since it was loaded. */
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
      (hasTextOrVideo(draft) && !isDeepEqual(draft, start)) ||
      ((post || draft.kind === 'video') && isWaiting())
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
