import { unwrap } from '@/api/reply'
import { runWithoutErrorMessages } from '@/api/requestContext'
import { tryQuietly, askServerOrUserIfDone } from '@/components/requests/lostAnswers'
import type { Failure } from '@/platform/failure'
import { postServicePlanCreate } from './api/healthServiceApi'
import { planKey, toPlanPayload } from './records/planDraft'
import type { PlanDraft, PlanRow } from './records/planDraft'
import type { ServicePlan } from './records/servicePlan'

const isUnconfirmed = ({ sent, isStored }: PlanRow) => Boolean(sent && !isStored)

/**
 * Marks the rows that were saved although the response was lost. Rows can be identical, so each saved plan only counts for one
 * row.
 */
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
 * Saves all rows at the same time, each as a separate plan. If any rows fail, throws the first error. The next attempt only sends
 * the rows that aren't saved yet.
 */
export async function savePlansOnce(
  draft: PlanDraft,
  findPlansStoredSoFar: () => Promise<ServicePlan[] | undefined>,
): Promise<void> {
  const { rows } = draft

  async function send(row: PlanRow): Promise<unknown> {
    const body = toPlanPayload(draft, row)
    // The key is used to find out whether a new plan was saved. A stored plan doesn't need a key, because saving it again doesn't
    // create a duplicate.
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
    // If the plans couldn't be loaded when the form was opened, the app can't recognize new ones, so it asks the user.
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
