import { watch } from 'vue'
import { isRefusal, ReplyError } from '@/api/reply'
import { deepCopy, isDeepEqual } from '@/common/json'
import { tryQuietly, sendAndVerify, askServerOrUserIfDone } from '@/components/requests/lostAnswers'
import type { IsDone } from '@/components/requests/lostAnswers'
import { provideUnsentFilesFolder } from '@/components/uploads/unsentFiles'
import { toast } from '@/platform/dialogs'
import { isOffline } from '@/platform/network'
import { storedDraft, draftFolder, storeDraft } from '@/store/drafts'
import { getLoginAccessToken } from '@/store/service'
import { suppressMissingUnsavedWarningLog } from './useUnsavedWarningCheck'

interface StepDraft<Mark> {
  from?: object
  entered?: object
  /** What was sent last, as long as nobody knows that it has not arrived. */
  sent?: { entered: object; mark: Mark }
}

const draftName = (step: string, orderId: string) => `${step} ${orderId}`

/** For a draft that another step has made void. */
export const clearStepDraft = (step: string, orderId: string) =>
  storeDraft(getLoginAccessToken()?.user_id, draftName(step, orderId))

/**
 * Keeps on the phone what is entered for a step of an order: whoever leaves its form, or loses the app to a call in a
 * cellar, finds it again. `form` is reactive and holds texts, numbers and the addresses of stored files, none of which can
 * be had again by itself.
 *
 *     const form = reactive({ remark: '', pictures: [] as string[] })
 *     const draft = useStepDraft('startService', id, form)
 *     …
 *     await unwrap(sendWorkOrderCommand('StartService', { id, … }))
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
  const name = draftName(step, orderId)
  const user = getLoginAccessToken()?.user_id
  const blank = { ...form }
  const read = (): StepDraft<Mark> => storedDraft(user, name)
  if (read().entered && !isDeepEqual(read().from, startedFrom)) storeDraft(user, name)
  const draft = read()
  let { sent } = draft
  provideUnsentFilesFolder(draftFolder(user, name))
  Object.assign(form, draft.entered)
  const found = deepCopy(form)
  suppressMissingUnsavedWarningLog(() => !isDeepEqual(deepCopy(form), found))

  const keep = () => storeDraft(user, name, { from: startedFrom, entered: deepCopy(form), sent })
  // At once: the camera may push the app out of the phone's memory.
  const stop = watch(() => deepCopy(form), keep, { flush: 'sync' })

  function note(sending: typeof sent) {
    sent = sending
    keep()
  }

  /** The form is for the next one now. What was changed since is still a draft. */
  async function settle({ entered, mark }: NonNullable<typeof sent>) {
    if (!(await tryQuietly(() => hasArrived(mark)))) return
    const isChanged = !isDeepEqual(entered, deepCopy(form))
    if (!isChanged) Object.assign(form, blank)
    note(undefined)
    if (!isChanged) storeDraft(user, name)
    toast(isChanged ? '修改前的内容已提交成功' : '上次填写的内容已提交成功')
  }
  if (sent) void settle(sent)

  /** For a step that is done. */
  function end() {
    stop()
    storeDraft(user, name)
  }

  return {
    end,
    /** Sends what is entered, and ends the draft. As long as nobody knows whether it has arrived, it is not sent again. */
    async once(send: () => Promise<unknown>, markOf: () => Mark | Promise<Mark>) {
      const before = sent
      if (before && (await askServerOrUserIfDone(() => hasArrived(before.mark)))) {
        if (!isDeepEqual(before.entered, deepCopy(form)))
          throw new ReplyError('修改前的内容已提交成功，请返回查看')
        return end()
      }
      const mark = await markOf()
      if (!isOffline()) note({ entered: deepCopy(form), mark })
      await sendAndVerify(send, () => hasArrived(mark)).catch((failure) => {
        if (isRefusal(failure)) note(undefined)
        throw failure
      })
      end()
    },
  }
}
