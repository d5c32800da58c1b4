import { ref, shallowRef } from 'vue'
import type { WatchSource } from 'vue'
import type { ScriptReply } from '@/api/reply'
import { usePagedList } from '@/components/requests/usePagedList'
import { toDeliveryNoteList } from './api/loadingPlans'
import type { LoadingPlanWithNotes } from './api/loadingPlans'
import { notesOnPlanStates } from './records/delivery'
import type { LoadingPlan } from './records/delivery'

interface Options<Plan> {
  /** The delivery notes are reloaded when this value changes, e.g. a filter that `load` uses in addition to the status. */
  reloadOn?: WatchSource
  onData?: (data: Plan) => void
}

/** Loads a loading plan with its delivery notes of one status, which the user selects with tabs. */
export function usePlanDeliveryNotes<Plan extends LoadingPlanWithNotes>(
  load: (status: number) => Promise<ScriptReply<Plan | null>>,
  { reloadOn, onData }: Options<Plan> = {},
) {
  const plan = shallowRef<LoadingPlan>()
  const status = ref(3)
  let isOpening = true

  const notes = usePagedList({
    load: async () => toDeliveryNoteList(await load(status.value)),
    reloadOn: reloadOn ? [status, reloadOn] : status,
    refreshOnShow: true,
    onData(data: Plan) {
      plan.value = data.plan_info
      onData?.(data)
      // If the first tab (status 3) is empty, the page opens with the next tab that contains delivery notes.
      const next = notesOnPlanStates.find((state) => state.status > 3 && Number(plan.value?.[state.count]))
      if (next && isOpening && status.value === 3 && !data.invoice_list?.length) status.value = next.status
      isOpening = false
    },
  })
  return { plan, status, notes }
}
