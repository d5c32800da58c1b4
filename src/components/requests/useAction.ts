import { getCurrentScope, onScopeDispose, shallowRef } from 'vue'
import type { Ref } from 'vue'
import { checkReply, failureText, ReplyError, messageIn } from '@/api/reply'
import type { ScriptReply } from '@/api/reply'
import { createCheckForLaterSaves } from '@/api/requestContext'
import { ignoreRepeatedTapsAfterSave } from '@/platform/accidentalTaps'
import { blockPageDuringAction, confirm, showAlert, toast } from '@/platform/dialogs'
import { Failure } from '@/platform/failure'
import { buttonToFix } from './fixes'
import { allowRetryHint, retryHint } from './lostAnswers'
import { actionFailed } from './useAutoReload'

/** Says why something has failed, unless the client has said so or the user has given it up. */
export function showFailure(failure: unknown) {
  if (failure instanceof Failure && (failure.isShownToUser || /cancel$/.test(failure.errMsg))) return
  const isLost = failure instanceof Failure && failure.mayHaveSucceeded
  const reason = (isLost && retryHint()) || failureText(failure, 'action')
  const elsewhere = buttonToFix(reason)
  if (elsewhere) void confirm(reason, elsewhere.text).then((isMeant) => isMeant && elsewhere.go())
  else if (isLost) void showAlert(reason)
  else toast(reason)
}

/**
 * Like `unwrap`, for services that have a word for the user when they have done what he asked for, too. What an earlier step
 * has brought him goes before it as `messagePrefix`.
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
 * Runs what a button does, one run at a time: `busy` tells the button that it is running. The page is covered until the action has
 * told its result, opened a popup or another page, or ended. If it fails, a toast tells the reason, unless the user knows it
 * already.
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
      if (hasChanged()) ignoreRepeatedTapsAfterSave()
    } catch (error) {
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
