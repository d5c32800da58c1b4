import { getCurrentScope, onScopeDispose, shallowRef } from 'vue'
import type { Ref } from 'vue'
import { reasonOf } from '@/api/reply'
import { beginAction, toast } from '@/platform/dialogs'
import { Failure } from '@/platform/failure'

/**
 * What a button does, one at a time: a tap while it is under way does nothing. `busy` is for the button to show it. When
 * it fails the user reads why, unless the road has said so or he has left it himself.
 */
export function useAction<Args extends unknown[]>(
  run: (...args: Args) => unknown,
): {
  act: (...args: Args) => Promise<void>
  busy: Ref<boolean>
} {
  const busy = shallowRef(false)
  let isGone = false
  let end = () => {}
  if (getCurrentScope())
    onScopeDispose(() => {
      isGone = true
      end()
    })

  function tell(failure: unknown) {
    if (isGone) return
    const isKnown = failure instanceof Failure
    if (!isKnown || !(failure.isTold || /cancel$/.test(failure.errMsg))) toast(reasonOf(failure, 'action'))
  }

  async function act(...args: Args) {
    if (busy.value) return
    busy.value = true
    end = beginAction()
    try {
      await run(...args)
    } catch (error) {
      tell(error)
      if (!(error instanceof Failure)) throw error
    } finally {
      end()
      busy.value = false
    }
  }
  return { act, busy }
}
