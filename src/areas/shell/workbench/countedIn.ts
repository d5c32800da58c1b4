import type { Code } from '@/common/codes'
import { figureOf } from '@/components/requests/figureOf'
import type { Loaded } from '@/components/requests/useRecord'
import type { Todo } from './TodoCard.vue'

/** How many there are in all, and in each of the shops whose answers `ofEachShop` has brought. */
export function countedIn<Answer>(
  answers: Readonly<Loaded<Answer[]>>,
  read: (answer: Answer) => Code | null | undefined,
): Pick<Todo, 'count' | 'inShops'> {
  const inShops = answers.data?.map((one) => Number(read(one) ?? 0))
  return { count: figureOf(answers, () => inShops?.reduce((sum, one) => sum + one, 0) ?? 0), inShops }
}
