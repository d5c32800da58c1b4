import { computed } from 'vue'
import type { ReplyEnvelope } from '@/api/reply'
import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import { useRecord } from '@/components/useRecord'

/**
 * Tabs that say how many records are in their state, as soon as it is known. States without a tab of their own count for
 * the last one.
 */
export function useCountedTabs<Value extends Code>(
  ask: () => Promise<ReplyEnvelope<{ status: Code; count: number }[] | null>>,
  tabs: readonly { value: Value; label: string }[],
) {
  const counts = useRecord(ask, { refreshOnShow: true })
  const tabOf = (status: Code) => tabs.find(({ value }) => is(value, status)) ?? tabs.at(-1)
  return computed(() =>
    tabs.map((tab) => {
      const count = counts.data?.filter(({ status }) => tabOf(status) === tab).at(-1)?.count ?? 0
      return { ...tab, label: counts.data ? `${tab.label}(${count})` : tab.label }
    }),
  )
}
