import type { Code } from '@/common/codes'
import { loadedFigure } from '@/components/requests/loadedFigure'
import type { Loaded } from '@/components/requests/useRecord'
import type { Todo } from './TodoCard.vue'

/** How many there are in all, and in each of the shops whose replies `loadForEachShownShop` has brought. */
export function countInShops<Reply>(
  replies: Readonly<Loaded<Reply[]>>,
  countIn: (reply: Reply) => Code | null | undefined,
): Pick<Todo, 'count' | 'inShops'> {
  const inShops = replies.data?.map((one) => Number(countIn(one) ?? 0))
  return { count: loadedFigure(replies, () => inShops?.reduce((sum, one) => sum + one, 0) ?? 0), inShops }
}
