import { copyOf, isSame } from '@/common/json'
import { useLeaving } from '@/components/page/useLeaving'
import { isActing } from '@/platform/dialogs'

export const unsavedQuestion = '填写的内容还没有保存，确定离开吗?'

type Draft = { readonly data?: object; readonly before?: object }

/**
 * A slip costs nobody what he has typed: whoever leaves the page is asked first. For a `useDraft`, or what a form begins with
 * by itself: `useUnsaved(() => form)`. What is being saved leaves by itself. With the `isWaiting` of its `useMissing` nobody
 * loses a video either that has been uploading for minutes.
 */
export function useUnsaved(form: Draft | (() => unknown), isWaiting = () => false): void {
  const read = typeof form === 'function' ? form : () => form.data
  const start = typeof form === 'function' ? copyOf(form()) : undefined
  const isKept = () => isSame(read(), typeof form === 'function' ? start : form.before) && !isWaiting()
  useLeaving(() => !isActing() && !isKept() && unsavedQuestion)
}
