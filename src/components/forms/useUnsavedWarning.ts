import { deepCopy, isDeepEqual } from '@/common/json'
import { useLeaveGuard } from '@/components/page/useLeaveGuard'
import { isPageClosing } from '@/platform/dialogs'
import type { OpenForm } from '@/platform/interruption'
import { useInterruptedInput } from './useInterruptedInput'

export const unsavedQuestion = '填写的内容还没有保存，确定离开吗？'

/**
 * Asks the user before leaving a page with unsaved changes, and restores them if the phone or the browser ends the app meanwhile.
 * Not needed for the record of a `<RecordForm>`. Other forms pass their `useDraft`, or a function that returns their record:
 * `useUnsavedWarning(() => form)`. If the form consists of several refs, return `reactive({ driver, plate })`. If the function returns
 * a list, a text or a copy of the record, the user is warned, but his input isn't restored: also call `useInterruptedInput` then. To
 * ask during uploads as well, also pass `isWaiting` of `useValidation`.
 */
export function useUnsavedWarning(form: OpenForm | (() => unknown), alsoWarnsWhile = () => false): void {
  const draft: OpenForm =
    typeof form !== 'function'
      ? form
      : {
          before: deepCopy(form()),
          get data() {
            return form()
          },
        }
  useInterruptedInput(draft)
  // The user can't edit a record without `before`.
  const isKept = () => isDeepEqual(draft.data, draft.before ?? draft.data)
  useLeaveGuard(() => !isPageClosing() && (!isKept() || alsoWarnsWhile()) && unsavedQuestion)
}
