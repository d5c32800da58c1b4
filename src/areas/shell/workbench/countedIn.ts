import type { Code } from '@/common/codes'
import { figureOf } from '@/components/requests/figureOf'
import type { Loaded } from '@/components/requests/useRecord'
import type { Todo } from './TodoCard.vue'

/** How many there are in all, and in each of the shops whose replies `ofEachShop` has brought. */
export function countedIn<Reply>(
  replies: Readonly<Loaded<Reply[]>>,
  countIn: (reply: Reply) => Code | null | undefined,
): Pick<Todo, 'count' | 'inShops'> {
  const inShops = replies.data?.map((one) => Number(countIn(one) ?? 0))
  return { count: figureOf(replies, () => inShops?.reduce((sum, one) => sum + one, 0) ?? 0), inShops }
}
