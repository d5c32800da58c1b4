import { watch } from 'vue'
import { unwrap } from '@/api/reply'
import type { ReplyEnvelope } from '@/api/reply'
import type { Code } from '@/common/codes'
import { sendAndVerify } from '@/components/requests/lostAnswers'
import { afterSalesDetail } from './api/afterSales'
import { isDecisionApplied } from './records/afterSales'

/** Sends a decision with its token. */
export type SendDecision = (
  agree: boolean,
  send: (token: string) => Promise<ReplyEnvelope>,
) => Promise<unknown>

/**
 * Decides on an after-sales case. The token for it is read with the page, so that the decision need not wait; when that has
 * failed, once more with the decision. What becomes of one without a token is the back end's to say. A case that somebody has
 * brought to another status takes another one.
 */
export function useAfterSalesDecision(afterSalesId: string, status: () => Code | undefined): SendDecision {
  const readToken = async () =>
    (afterSalesId && (await unwrap(afterSalesDetail(afterSalesId)))?.requestToken) || ''
  let token: Promise<string>
  function prepare() {
    token = readToken()
    // Nobody waits for it yet.
    token.catch(() => undefined)
  }
  watch(() => String(status()), prepare, { immediate: true })

  return async (agree, send) => {
    const before = status()
    const requestToken = await (token = token.catch(readToken)).catch(() => '')
    return sendAndVerify(
      () => unwrap(send(requestToken)),
      async () =>
        isDecisionApplied(
          before,
          (await unwrap(afterSalesDetail(afterSalesId)))?.details?.afterSalesStatus,
          agree,
        ),
    )
  }
}
