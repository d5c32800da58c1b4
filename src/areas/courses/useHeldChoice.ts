import { watch } from 'vue'
import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { Loaded } from '@/components/asking/useRecord'

/** What a stored course has may have been deleted since: then the form asks for another one. */
export const useHeldChoice = (
  choices: Readonly<Loaded<readonly { id: Code }[]>>,
  held: () => Code | null | undefined,
  drop: () => void,
) =>
  watch(
    () => choices.data,
    (list) => {
      const chosen = held()
      if (list && !isEmpty(chosen) && !list.some(({ id }) => is(id, chosen))) drop()
    },
    { immediate: true },
  )
