import { watch } from 'vue'
import { unwrap } from '@/api/reply'
import type { ReplyEnvelope } from '@/api/reply'
import type { Code } from '@/common/codes'
import { sendAndVerify, showResult } from '@/components/requests/lostAnswers'
import { afterSalesDetail } from './api/afterSales'
import { checkDecision } from './records/afterSales'

/** Function that sends a decision on a refund request, together with the required token, and shows the result. */
export type SendDecision = (
  decision: Parameters<typeof checkDecision>[2],
  send: (token: string) => Promise<ReplyEnvelope>,
  successText: string,
) => Promise<void>

/**
 * Returns a function that sends a decision on a refund request. The required token is loaded in advance, and again whenever the
 * status changes. If loading the token fails, it is loaded again before the decision is sent.
 */
export function useAfterSalesDecision(afterSalesId: string, status: () => Code | undefined): SendDecision {
  const readToken = async () =>
    (afterSalesId && (await unwrap(afterSalesDetail(afterSalesId)))?.requestToken) || ''
  let token: Promise<string>
  function prepare() {
    token = readToken()
    // Errors are ignored here, because the token is loaded again when the user decides.
    token.catch(() => undefined)
  }
  watch(() => String(status()), prepare, { immediate: true })

  return async (decision, send, successText) => {
    const before = status()
    const requestToken = await (token = token.catch(readToken)).catch(() => '')
    let state = ''
    await sendAndVerify(
      () => unwrap(send(requestToken)),
      async () => {
        const { details } = (await unwrap(afterSalesDetail(afterSalesId))) ?? {}
        const found = checkDecision(before, details ?? {}, decision)
        if (typeof found === 'string') state = found
        return Boolean(found)
      },
    )
    await showResult(state ? undefined : successText, state)
  }
}
