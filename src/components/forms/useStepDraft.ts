import { watch } from 'vue'
import { isRefusal } from '@/api/reply'
import { isEquivalent } from '@/common/compare'
import { deepCopy, isDeepEqual } from '@/common/json'
import {
  askServerOrUserIfDone,
  EarlierContentSavedError,
  sendAndVerify,
  tryBriefly,
} from '@/components/requests/lostAnswers'
import type { IsDone } from '@/components/requests/lostAnswers'
import { cancelTransfers } from '@/components/uploads/transfers'
import { provideUnsentFilesFolder } from '@/components/uploads/unsentFiles'
import { showLoading, toast } from '@/platform/dialogs'
import { isOffline } from '@/platform/network'
import { storedDraft, draftFolder, hasDraft, storeDraft } from '@/store/drafts'
import { getLoginAccessToken } from '@/store/service'
import { useInterruptedInput } from './useInterruptedInput'
import { suppressMissingUnsavedWarningLog } from './useUnsavedWarningCheck'

interface StepDraft<Mark> {
  /** The data with which the form started. Only with `isForOneRequest`. */
  from?: object
  entered?: object
  /** The last submission, as long as the app doesn't know whether the back end has received it. */
  sent?: { entered: object; mark: Mark }
}

/** Identifies an entry of a list. The id is enough, because the user can have changed e.g. the quantity of a part. */
const entryKey = (entry: unknown) => (Object(entry) as { id?: string }).id ?? JSON.stringify(entry)

/** Returns the fields that the user has changed since they were sent. Of lists, returns only the new entries. */
function addedSince(sent: object, now: object): object {
  const before = new Map<string, unknown>(Object.entries(sent))
  const added = Object.entries(now).flatMap(([field, value]) => {
    const old = before.get(field)
    if (isDeepEqual(value, old)) return []
    if (!Array.isArray(value) || !Array.isArray(old)) return [[field, value]]
    const known = old.map(entryKey)
    const entries = value.filter((entry) => !known.includes(entryKey(entry)))
    return entries.length ? [[field, entries]] : []
  })
  return Object.fromEntries(added)
}

/** Like `deepCopy`, but keeps undefined fields, so that the copy can reset the form. */
const copyFields = (form: object): object => ({ ...form, ...deepCopy(form) })

const draftName = (step: string, orderId: string) => `${step} ${orderId}`

/** Whether the phone stores input for a step that the user hasn't submitted. */
export const hasStepDraft = (step: string, orderId: string): Promise<boolean> =>
  hasDraft(getLoginAccessToken()?.user_id, draftName(step, orderId))

/** Deletes the stored input for a step, e.g. because another step has made it unnecessary. */
export function clearStepDraft(step: string, orderId: string): void {
  const user = getLoginAccessToken()?.user_id
  const name = draftName(step, orderId)
  cancelTransfers(draftFolder(user, name))
  storeDraft(user, name)
}

/**
 * Stores the user's input for a step, e.g. of an order, on the phone. The input is still there after the user has left the form
 * or the phone has closed the app. `form` is reactive and contains texts, numbers and URLs of uploaded files.
 *
 *     const form = reactive({ remark: '', pictures: [] as string[] })
 *     const draft = useStepDraft('startService', id, form)
 *     …
 *     await unwrap(sendWorkOrderCommand('StartService', { id, … }))
 *     draft.end()
 *
 * Use `once` to submit a step that must not be done twice, e.g. a payment: `await draft.once(send, () => payments.length)`. The
 * second function returns a mark from which `hasArrived` can tell after a lost response whether the step was done. Without
 * `hasArrived`, the user has to check. `once` also calls `end`.
 *
 * With `isForOneRequest`, all input belongs to one request to a customer, e.g. to pay. The stored input is then deleted when the
 * request has arrived, or if the form opens with other data, e.g. with a request that the customer has refused.
 */
export function useStepDraft<Mark>(
  step: string,
  orderId: string,
  form: object,
  hasArrived: (mark: Mark) => ReturnType<IsDone> = async () => undefined,
  { isForOneRequest = false } = {},
) {
  const name = draftName(step, orderId)
  const user = getLoginAccessToken()?.user_id
  const blank = copyFields(form)
  const read = (): StepDraft<Mark> => storedDraft(user, name)
  const from = isForOneRequest ? blank : undefined
  if (read().entered && !isEquivalent(read().from, from)) clearStepDraft(step, orderId)
  const draft = read()
  let { sent } = draft
  provideUnsentFilesFolder(draftFolder(user, name))
  Object.assign(form, draft.entered)
  const found = deepCopy(form)
  suppressMissingUnsavedWarningLog(() => !isDeepEqual(deepCopy(form), found))
  useInterruptedInput({
    isStored: true,
    before: blank,
    get data() {
      return read().entered ?? blank
    },
  })

  function keep() {
    const entered = deepCopy(form)
    const isUntouched = !sent && isDeepEqual(entered, blank)
    storeDraft(user, name, isUntouched ? {} : { from, entered, sent })
  }
  // Stores each change immediately, because the phone can close the app while the user takes a picture.
  const stop = watch(() => deepCopy(form), keep, { flush: 'sync' })

  function note(sending: typeof sent) {
    sent = sending
    keep()
  }

  /**
   * Checks whether the back end has received the last submission. If so, removes its content from the form, because it must not be
   * sent again. Input that the user has added since then stays. The page is blocked during the check. On a slow network, the user
   * can continue after a few seconds, and the check is repeated when he submits the form.
   */
  async function settle({ entered, mark }: NonNullable<typeof sent>) {
    const done = showLoading('正在核对上次提交的内容')
    const isReceived = await tryBriefly(() => hasArrived(mark))
    done()
    if (!isReceived) return
    const isChanged = !isDeepEqual(entered, deepCopy(form))
    Object.assign(form, copyFields(blank), isForOneRequest ? {} : addedSince(entered, deepCopy(form)))
    note(undefined)
    toast(isChanged ? '修改前的内容已提交成功' : '上次填写的内容已提交成功')
  }
  if (sent) void settle(sent)

  /** Deletes the draft after the step is done. */
  function end() {
    stop()
    storeDraft(user, name)
  }

  return {
    end,
    /**
     * Submits the form and deletes the stored input. If an earlier response was lost, checks first whether the form has already
     * arrived, so that nothing is submitted twice.
     */
    async once(send: () => Promise<unknown>, markOf: () => Mark | Promise<Mark>) {
      const before = sent
      if (before && (await askServerOrUserIfDone(() => hasArrived(before.mark)))) {
        if (!isDeepEqual(before.entered, deepCopy(form))) throw new EarlierContentSavedError()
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
