import { taken } from '@/api/reply'
import { afterSalesDetail } from './api/afterSales'

/**
 * The token for a decision on an after-sales case. It is read with the page, so that the decision need not wait; when that
 * has failed, once more with the decision. What becomes of one without a token is the back end's to say.
 */
export function useRequestToken(id: string): () => Promise<string> {
  const read = async () => (id && (await taken(afterSalesDetail(id)))?.requestToken) || ''
  let token = read()
  // Nobody waits for it yet.
  token.catch(() => undefined)
  return () => (token = token.catch(read)).catch(() => '')
}
