import { getCurrentScope, onScopeDispose, shallowRef } from 'vue'
import type { Ref } from 'vue'
import { watchChanges } from '@/api/ask'
import { checkReply, reasonOf, Refused, wordIn } from '@/api/reply'
import type { ScriptReply } from '@/api/reply'
import { beginAction, confirm, inform, toast } from '@/platform/dialogs'
import { Failure } from '@/platform/failure'
import { noteStored } from '@/platform/secondTaps'
import { noteEdit, wayAfterEdit } from './lostAnswers'
import { mendedElsewhere } from './mendedElsewhere'
import { missed } from './useRereading'

/** Says why something has failed, unless the road has said so or the user has given it up. */
export function tell(failure: unknown) {
  if (failure instanceof Failure && (failure.isTold || /cancel$/.test(failure.errMsg))) return
  const isLost = failure instanceof Failure && failure.isLost
  const reason = (isLost && wayAfterEdit()) || reasonOf(failure, 'action')
  const elsewhere = mendedElsewhere(reason)
  if (elsewhere) void confirm(reason, elsewhere.text).then((isMeant) => isMeant && elsewhere.go())
  else if (isLost) void inform(reason)
  else toast(reason)
}

/**
 * Like `taken`, for services that have a word for the user when they have done what he asked for, too. What an earlier step
 * has brought him goes `before` it.
 */
export async function takenAloud<Data>(reply: Promise<ScriptReply<Data>>, before = ''): Promise<Data> {
  const answer = checkReply(await reply)
  toast([before, wordIn(answer) || '操作成功'].filter(Boolean).join('；'))
  return answer.data
}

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

  async function act(...args: Args) {
    if (busy.value) return
    busy.value = true
    end = beginAction()
    noteEdit(false)
    const hasChanged = watchChanges()
    try {
      await run(...args)
      if (hasChanged()) noteStored()
    } catch (error) {
      end()
      if (!isGone) tell(error)
      if (error instanceof Refused || (error as Failure).isLost) missed.emit()
      if (!(error instanceof Failure)) throw error
    } finally {
      end()
      busy.value = false
    }
  }
  return { act, busy }
}
