import { watch } from 'vue'
import { copyOf } from '@/common/json'
import { draftOf, keepDraft } from '@/store/drafts'
import { getLoginAccessToken } from '@/store/service'

/**
 * Keeps on the phone what is entered for a step of an order: whoever leaves its form, or loses the app to a call in a
 * cellar, finds it again. `state` is reactive and holds texts, numbers and the addresses of stored files, none of which can
 * be had again by itself.
 *
 *     const form = reactive({ remark: '', pictures: [] as string[] })
 *     const draft = useStepDraft('startService', id, form)
 *     …
 *     await taken(workOrderCmd('StartService', { id, … }))
 *     draft.end()
 */
export function useStepDraft(step: string, orderId: string, state: object) {
  const name = `${step} ${orderId}`
  const user = getLoginAccessToken()?.user_id
  Object.assign(state, draftOf(user, name))
  // At once: the camera may push the app out of the phone's memory.
  const stop = watch(
    () => copyOf(state),
    (entered) => keepDraft(user, name, entered),
    { flush: 'sync' },
  )

  return {
    /** For a step that is done. */
    end() {
      stop()
      keepDraft(user, name)
    },
  }
}
