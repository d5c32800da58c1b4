import { reactive } from 'vue'
import { checkReply, Refused, unwrap, messageIn } from '@/api/reply'
import { choosesTeacher } from '@/areas/courses/records/account'
import { copyOf, isSame } from '@/common/json'
import { mergeLatest } from '@/components/forms/mergeLatest'
import { useStepDraft } from '@/components/forms/useStepDraft'
import { useValidation } from '@/components/forms/useValidation'
import { useBackButton } from '@/components/page/useLeaveGuard'
import { useAction } from '@/components/requests/useAction'
import { confirm, toast } from '@/platform/dialogs'
import { back, backSoon } from '@/platform/router'
import { getUser } from '@/store/service'
import { getUserDynamicList } from './api/community'
import { publishPost } from './api/creations'
import { findPost } from './findPost'
import { authorOf } from './records/creation'
import {
  creationOf,
  creationToSend,
  isWritten,
  missingInCreation,
  newCreation,
} from './records/creationDraft'
import type { CreationDraft } from './records/creationDraft'
import { picturesOf } from './records/post'
import type { Dynamic } from './records/post'

/** What a teacher writes, or somebody else for him: a new post, or a stored one. The phone keeps it until it is published. */
export function useCreation(post?: Dynamic) {
  const read = post ? creationOf(post) : newCreation()
  /**
   * What is found again knows what the stored one was `before`, since a colleague may have changed it meanwhile. A new one has
   * an `id` only when it is there without an answer: then it is changed instead of published twice.
   */
  const draft = reactive({ ...copyOf(read), before: read, id: post?.dynamic_id ?? '' })

  /** Whoever changes a stored one for its author leaves it in his name. */
  const nameFor = ({ creator }: CreationDraft) =>
    post && choosesTeacher() && creator === read.creator
      ? { nickName: post.user_name ?? '', avatar: post.headimg_url ?? '' }
      : (getUser() ?? {})

  const toSend = (creation: CreationDraft, id = draft.id) => ({
    ...creationToSend(creation, nameFor(creation), id),
    user_id: authorOf(creation.creator),
  })

  /** By its cover: each has an address of its own. */
  async function findNew({ cover, author }: { cover?: string; author?: string }) {
    const posts = await unwrap(getUserDynamicList(author!))
    return posts?.list?.find((one) => picturesOf(one)[0] === cover)
  }

  async function hasArrived(sent: Parameters<typeof findNew>[0]) {
    const stored = await (draft.id ? findPost(draft.id) : findNew(sent))
    if (!stored) return false
    const { dynamic_id } = stored
    const isDone = isSame(toSend(creationOf(stored), dynamic_id), toSend(draft, dynamic_id))
    // The form is for the next one otherwise, which must not take its place.
    if (!isDone) draft.id = dynamic_id
    return isDone
  }

  /** A colleague may have changed the rest of a stored one meanwhile. */
  async function latest() {
    if (!post) return draft
    const readNow = async () => {
      const now = await findPost(post.dynamic_id)
      if (!now) throw new Refused('帖子已不存在')
      return creationOf(now)
    }
    return mergeLatest<CreationDraft>(readNow, draft.before, copyOf(draft))
  }

  const start = copyOf(draft)
  const kept = useStepDraft('creation', post?.dynamic_id ?? '', draft, hasArrived)
  const { isComplete, isWaiting } = useValidation(() => missingInCreation(draft, choosesTeacher()))

  const { act: publish, busy } = useAction(async () => {
    if (!isComplete()) return
    let word = ''
    await kept.once(
      async () => {
        word = messageIn(checkReply(await publishPost(toSend(await latest()))))
      },
      () => ({ cover: draft.imgs[0], author: authorOf(draft.creator) }),
    )
    toast(word || '发布成功')
    await backSoon(1500)
  })

  async function leave() {
    const wouldLose = (isWritten(draft) && !isSame(draft, start)) || (draft.kind === 'video' && isWaiting())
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
