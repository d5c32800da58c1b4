import { watch } from 'vue'
import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { Loaded } from '@/components/requests/useRecord'

/**
 * What a stored course has may have been deleted since: then the form asks for another one. A list without any rows doesn't say so.
 */
export const useClearDeletedChoice = (
  choices: Readonly<Loaded<readonly { id: Code }[]>>,
  getChosenId: () => Code | null | undefined,
  clear: () => void,
) =>
  watch(
    () => choices.data,
    (list) => {
      const chosen = getChosenId()
      if (list?.length && !isEmpty(chosen) && !list.some(({ id }) => is(id, chosen))) clear()
    },
    { immediate: true },
  )
