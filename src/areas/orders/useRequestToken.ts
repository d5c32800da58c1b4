import { Refused, taken } from '@/api/reply'
import { afterSalesDetail } from './api/afterSales'

/**
 * The token for a decision on an after-sales case. It is read with the page, so that the decision need not wait; when that
 * has failed, once more with the decision.
 */
export function useRequestToken(id: string): () => Promise<string> {
  async function read() {
    const detail = id ? await taken(afterSalesDetail(id)) : undefined
    if (!detail?.requestToken) throw new Refused('暂时不能处理，请稍后重试', detail)
    return detail.requestToken
  }
  let token = read()
  // Nobody waits for it yet.
  token.catch(() => undefined)
  return () => (token = token.catch(read))
}
