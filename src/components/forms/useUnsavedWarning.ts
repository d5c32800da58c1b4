import { deepCopy, isDeepEqual } from '@/common/json'
import { useLeaveGuard } from '@/components/page/useLeaveGuard'
import { isPageClosing } from '@/platform/dialogs'
import { useInterruptedInput } from './useInterruptedInput'

export const unsavedQuestion = '填写的内容还没有保存，确定离开吗？'

/**
 * Record that a page shows or edits. `before` is the record without the user's changes. It is missing if the user can't edit the
 * record.
 */
type Draft = { readonly data?: unknown; readonly before?: unknown }

/**
 * Asks the user before leaving a page with unsaved changes. Not needed for the record of a `<RecordForm>`. Other forms pass their
 * `useDraft`, or a function that returns their record: `useUnsavedWarning(() => form)`. It must return the record itself and not a
 * copy, so that the input can be restored if the phone ends the app. To ask during uploads as well, also pass `isWaiting` of
 * `useValidation`.
 */
export function useUnsavedWarning(form: Draft | (() => unknown), alsoWarnsWhile = () => false): void {
  const start = typeof form === 'function' ? deepCopy(form()) : undefined
  // `useDraft` already keeps its own input.
  if (typeof form === 'function')
    useInterruptedInput({
      before: start,
      get data() {
        return form()
      },
    })()
  const isKept = () =>
    typeof form === 'function' ? isDeepEqual(form(), start) : isDeepEqual(form.data, form.before ?? form.data)
  useLeaveGuard(() => !isPageClosing() && (!isKept() || alsoWarnsWhile()) && unsavedQuestion)
}
