import { unwrap } from '@/api/reply'
import { runWithoutErrorMessages } from '@/api/requestContext'
import { tryQuietly, askServerOrUserIfDone } from '@/components/requests/lostAnswers'
import type { Failure } from '@/platform/failure'
import { postServicePlanCreate } from './api/healthServiceApi'
import { planKey, toPlanPayload } from './records/planDraft'
import type { PlanDraft, PlanRow } from './records/planDraft'
import type { ServicePlan } from './records/servicePlan'

const isUnconfirmed = ({ sent, isStored }: PlanRow) => Boolean(sent && !isStored)

/** Finds the rows whose answers got lost among the plans that have come since. Each of those stands for one row. */
function markStoredRows(rows: PlanRow[], newPlans: ServicePlan[]) {
  const marks = newPlans.map(planKey)
  const removeMark = (mark = '') => marks.includes(mark) && marks.splice(marks.indexOf(mark), 1).length > 0
  rows.filter(({ isStored }) => isStored).forEach(({ sent }) => removeMark(sent))
  for (const row of rows.filter(isUnconfirmed)) {
    row.isStored = removeMark(row.sent)
    if (!row.isStored) row.sent = undefined
  }
}

/**
 * Saves all rows at once, each as a plan of its own, and fails with what the first of those has failed with that are not
 * stored. Tried again it sends only those.
 */
export async function savePlansOnce(
  draft: PlanDraft,
  findPlansStoredSoFar: () => Promise<ServicePlan[] | undefined>,
): Promise<void> {
  const { rows } = draft

  async function send(row: PlanRow): Promise<unknown> {
    const body = toPlanPayload(draft, row)
    // A stored plan can be saved over itself once more.
    const sent = row.id ? undefined : planKey(body)
    try {
      await unwrap(postServicePlanCreate(body))
      Object.assign(row, { sent, isStored: true })
    } catch (failure) {
      if ((failure as Failure).mayHaveSucceeded) row.sent = sent
      return failure
    }
  }

  if (rows.some(isUnconfirmed)) {
    const newPlans = await runWithoutErrorMessages(findPlansStoredSoFar)
    // Without the list as it was only the user can tell.
    if (!newPlans) await askServerOrUserIfDone(async () => undefined)
    markStoredRows(rows, newPlans ?? [])
  }
  const open = rows.filter(({ isStored }) => !isStored)
  const failures = await Promise.all(open.map((row) => runWithoutErrorMessages(() => send(row))))
  const newPlans = rows.some(isUnconfirmed) && (await tryQuietly(findPlansStoredSoFar))
  if (newPlans) markStoredRows(rows, newPlans)
  const failed = open.findIndex(({ isStored }) => !isStored)
  if (failed >= 0) throw failures[failed]
}
