import { computed, shallowRef } from 'vue'
import type { ReplyEnvelope } from '@/api/reply'
import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import { useRecord } from '@/components/requests/useRecord'

type Counts = readonly { status: Code; count: Code }[]

/**
 * Returns tabs whose labels contain the number of their records, e.g. "valid(3)". Records with an unknown status belong to the
 * last tab. `reloadCounts` updates the numbers.
 */
export function useTabsWithCounts<Value extends Code>(
  loadCounts: () => Promise<ReplyEnvelope<Counts | null>>,
  tabs: readonly { value: Value; label: string }[],
) {
  const counts = shallowRef<Counts>()
  const setCounts = (data?: Counts) => void (counts.value = data ?? counts.value)
  const { load: reloadCounts } = useRecord(loadCounts, { refreshOnShow: true, onData: setCounts })

  const tabOf = (status: Code) => tabs.find(({ value }) => is(value, status)) ?? tabs.at(-1)
  const countOf = (tab: object) => counts.value?.filter(({ status }) => tabOf(status) === tab).at(-1)?.count
  const labelled = computed(() =>
    tabs.map((tab) => ({
      ...tab,
      label: counts.value ? `${tab.label}(${countOf(tab) ?? 0})` : tab.label,
    })),
  )
  return { tabs: labelled, reloadCounts }
}
