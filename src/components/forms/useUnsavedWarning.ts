import { deepCopy, isDeepEqual } from '@/common/json'
import { useLeaveGuard } from '@/components/page/useLeaveGuard'
import { isActionRunning } from '@/platform/dialogs'

export const unsavedQuestion = '填写的内容还没有保存，确定离开吗？'

/** A record that is only read has nothing `before`. */
type Draft = { readonly data?: unknown; readonly before?: unknown }

/**
 * A slip costs nobody what he has typed: whoever leaves the page is asked first. `<RecordForm>` sees to that for its record. Other
 * forms call this, with their `useDraft` or with what they begin with by themselves: `useUnsavedWarning(() => form)`. What is being saved
 * leaves by itself. With the `isWaiting` of its `useValidation` nobody loses a video either that has been uploading for minutes.
 */
export function useUnsavedWarning(form: Draft | (() => unknown), alsoWarnsWhile = () => false): void {
  const start = typeof form === 'function' ? deepCopy(form()) : undefined
  const isKept = () =>
    typeof form === 'function' ? isDeepEqual(form(), start) : isDeepEqual(form.data, form.before ?? form.data)
  useLeaveGuard(() => !isActionRunning() && (!isKept() || alsoWarnsWhile()) && unsavedQuestion)
}
