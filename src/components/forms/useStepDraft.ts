import { watch } from 'vue'
import { isRefusal, Refused } from '@/api/reply'
import { copyOf, isSame } from '@/common/json'
import { tryQuietly, sendAndVerify, wasDone } from '@/components/requests/lostAnswers'
import type { IsDone } from '@/components/requests/lostAnswers'
import { keepUnsentFiles } from '@/components/uploads/unsentFiles'
import { toast } from '@/platform/dialogs'
import { isOffline } from '@/platform/network'
import { draftOf, folderOf, keepDraft } from '@/store/drafts'
import { getLoginAccessToken } from '@/store/service'
import { noteKeeper } from './useUnsavedCheck'

interface Draft<Mark> {
  from?: object
  entered?: object
  /** What was sent last, as long as nobody knows that it has not arrived. */
  sent?: { entered: object; mark: Mark }
}

const nameOf = (step: string, orderId: string) => `${step} ${orderId}`

/** For a draft that another step has made void. */
export const endStepDraft = (step: string, orderId: string) =>
  keepDraft(getLoginAccessToken()?.user_id, nameOf(step, orderId))

/**
 * Keeps on the phone what is entered for a step of an order: whoever leaves its form, or loses the app to a call in a
 * cellar, finds it again. `form` is reactive and holds texts, numbers and the addresses of stored files, none of which can
 * be had again by itself.
 *
 *     const form = reactive({ remark: '', pictures: [] as string[] })
 *     const draft = useStepDraft('startService', id, form)
 *     …
 *     await unwrap(workOrderCmd('StartService', { id, … }))
 *     draft.end()
 *
 * What must not be done twice is sent by `once` instead. Where the back end can tell by some mark whether a step `hasArrived`,
 * what has arrived without an answer isn't found again in the form for the next one; else the user has to look.
 *
 * Where a form begins with something that was refused, `startedFrom` says with what: a draft that was begun from anything else is
 * none for it.
 */
export function useStepDraft<Mark>(
  step: string,
  orderId: string,
  form: object,
  hasArrived: (mark: Mark) => ReturnType<IsDone> = async () => undefined,
  startedFrom?: object,
) {
  const name = nameOf(step, orderId)
  const user = getLoginAccessToken()?.user_id
  const blank = { ...form }
  const read = (): Draft<Mark> => draftOf(user, name)
  if (read().entered && !isSame(read().from, startedFrom)) keepDraft(user, name)
  const draft = read()
  let { sent } = draft
  keepUnsentFiles(folderOf(user, name))
  Object.assign(form, draft.entered)
  const found = copyOf(form)
  noteKeeper(() => !isSame(copyOf(form), found))

  const keep = () => keepDraft(user, name, { from: startedFrom, entered: copyOf(form), sent })
  // At once: the camera may push the app out of the phone's memory.
  const stop = watch(() => copyOf(form), keep, { flush: 'sync' })

  function note(sending: typeof sent) {
    sent = sending
    keep()
  }

  /** The form is for the next one now. What was changed since is still a draft. */
  async function settle({ entered, mark }: NonNullable<typeof sent>) {
    if (!(await tryQuietly(() => hasArrived(mark)))) return
    const isChanged = !isSame(entered, copyOf(form))
    if (!isChanged) Object.assign(form, blank)
    note(undefined)
    if (!isChanged) keepDraft(user, name)
    toast(isChanged ? '修改前的内容已提交成功' : '上次填写的内容已提交成功')
  }
  if (sent) void settle(sent)

  /** For a step that is done. */
  function end() {
    stop()
    keepDraft(user, name)
  }

  return {
    end,
    /** Sends what is entered, and ends the draft. As long as nobody knows whether it has arrived, it is not sent again. */
    async once(send: () => Promise<unknown>, markOf: () => Mark | Promise<Mark>) {
      const before = sent
      if (before && (await wasDone(() => hasArrived(before.mark)))) {
        if (!isSame(before.entered, copyOf(form))) throw new Refused('修改前的内容已提交成功，请返回查看')
        return end()
      }
      const mark = await markOf()
      if (!isOffline()) note({ entered: copyOf(form), mark })
      await sendAndVerify(send, () => hasArrived(mark)).catch((failure) => {
        if (isRefusal(failure)) note(undefined)
        throw failure
      })
      end()
    },
  }
}
