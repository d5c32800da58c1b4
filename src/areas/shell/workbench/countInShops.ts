import type { Code } from '@/common/codes'
import { loadedFigure } from '@/components/requests/loadedFigure'
import type { Loaded } from '@/components/requests/useRecord'
import type { Todo } from './TodoCard.vue'

/**
 * Returns the number of certain records, e.g. open orders, in total and for each shop. `replies` are the responses loaded with
 * `loadForEachShownShop`.
 */
export function countInShops<Reply>(
  replies: Readonly<Loaded<Reply[]>>,
  countIn: (reply: Reply) => Code | null | undefined,
): Pick<Todo, 'count' | 'inShops'> {
  const inShops = replies.data?.map((one) => Number(countIn(one) ?? 0))
  return { count: loadedFigure(replies, () => inShops?.reduce((sum, one) => sum + one, 0) ?? 0), inShops }
}
