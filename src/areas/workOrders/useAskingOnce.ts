import { forPage } from '@/api/ask'
import { copyOf } from '@/common/json'
import { useStepDraft } from '@/components/forms/useStepDraft'

/**
 * Keeps the draft of what a customer is asked money for, and asks him once. A new request has no state that could tell
 * whether it has reached him after its answer was lost, so `count` says how many he has got. `form` begins with what he has
 * refused, if anything.
 */
export function useAskingOnce(step: string, orderId: string, form: object, count: () => Promise<number>) {
  const hasArrived = async (before: number) => (await count()) > before
  const draft = useStepDraft(step, orderId, form, hasArrived, copyOf(form))
  return (ask: () => Promise<unknown>) => draft.once(ask, () => forPage(count))
}
