import { getCurrentScope, onScopeDispose, shallowRef } from 'vue'
import type { Ref } from 'vue'
import { checkReply, failureText, ReplyError, messageIn } from '@/api/reply'
import type { ScriptReply } from '@/api/reply'
import { createCheckForLaterSaves } from '@/api/requestContext'
import { ignoreRepeatedTaps } from '@/platform/accidentalTaps'
import { blockPageDuringAction, confirm, showAlert, toast } from '@/platform/dialogs'
import { Failure } from '@/platform/failure'
import { markPageAsUnanswered } from '@/platform/interruption'
import { buttonToFix } from './fixes'
import { allowRetryHint, EarlierContentSavedError, retryHint } from './lostAnswers'
import { actionFailed } from './useAutoReload'

/** Shows the user why an action has failed. Does nothing if he already knows the reason or has cancelled the action. */
export function showFailure(failure: unknown) {
  if (failure instanceof Failure && failure.isShownToUser) return
  ignoreRepeatedTaps()
  const isLost = failure instanceof Failure && failure.mayHaveSucceeded
  const reason = (isLost && retryHint()) || failureText(failure, 'action')
  const elsewhere = buttonToFix(reason)
  if (elsewhere) void confirm(reason, elsewhere.text).then((isMeant) => isMeant && elsewhere.go())
  // A user who misses this message would add a second record with the next tap.
  else if (isLost || failure instanceof EarlierContentSavedError) void showAlert(reason)
  else toast(reason)
}

/**
 * Like `unwrap`, but also shows the success message of the response as a toast. The toast begins with `messagePrefix`, e.g. the
 * message of an earlier step.
 */
export async function unwrapWithSuccessToast<Data>(
  reply: Promise<ScriptReply<Data>>,
  messagePrefix = '',
): Promise<Data> {
  const answer = checkReply(await reply)
  toast([messagePrefix, messageIn(answer) || '操作成功'].filter(Boolean).join('；'))
  return answer.data
}

/**
 * Runs the action of a button. While `busy` is true, further taps are ignored. The page is blocked until the action ends, shows a
 * result, or opens a popup or another page. If the action fails, the user sees the reason.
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
    end = blockPageDuringAction()
    allowRetryHint(false)
    const hasChanged = createCheckForLaterSaves()
    try {
      await run(...args)
      if (hasChanged()) ignoreRepeatedTaps()
    } catch (error) {
      if ((error as Failure).mayHaveSucceeded) markPageAsUnanswered()
      end()
      if (!isGone) showFailure(error)
      if (error instanceof ReplyError || (error as Failure).mayHaveSucceeded) actionFailed.emit()
      if (!(error instanceof Failure)) throw error
    } finally {
      end()
      busy.value = false
    }
  }
  return { act, busy }
}
