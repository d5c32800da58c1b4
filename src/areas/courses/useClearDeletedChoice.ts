import { watch } from 'vue'
import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { Loaded } from '@/components/requests/useRecord'

/**
 * Clears the selected option if it has been deleted since the course was saved. The user then has to select another option. If
 * the list of options is empty, the selection is kept.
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
