import type { Ref } from 'vue'
import { isSame } from '@/common/json'
import { useLeaving } from '@/components/page/useLeaving'

export const unsavedQuestion = '填写的内容还没有保存，确定离开吗?'

/**
 * A swipe from the screen's edge costs nobody what he has typed. A form is `busy` from the tap that saves it until it closes.
 * With the `isWaiting` of its `useMissing` nobody loses a video either that has been uploading for minutes.
 */
export const useUnsaved = (
  form: { readonly data?: object; readonly before?: object },
  busy?: Readonly<Ref<boolean>>,
  isWaiting = () => false,
) =>
  useLeaving(() => {
    const isKept = isSame(form.data, form.before) && !isWaiting()
    return !busy?.value && !isKept && unsavedQuestion
  })
