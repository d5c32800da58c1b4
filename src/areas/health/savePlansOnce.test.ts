import { expect, test } from 'vitest'
import { startBackEnd } from '../../../tests/backend'
import type { PlanDraft } from './records/planDraft'
import type { ServicePlan } from './records/servicePlan'

const back = startBackEnd()

/** Form data of a service plan with two identical rows. The test loses the response to the first row. */
const draft = (): PlanDraft => ({
  plan: { fileId: '1', bizType: 1 },
  rows: [1, 2].map(() => ({ planType: 1, planCycle: 1, comingBeginDate: '2027-01-04', planAmount: '80.0' })),
})
const stored = {
  bizType: '1',
  planType: 1,
  planCycle: 1,
  comingBeginDate: '2027-01-04 00:00:00',
  planAmount: 80,
}

test.each([
  ['was saved', 2, 2],
  ['was not saved', 1, 3],
  ['may have been saved', undefined, 2],
])('saves a service plan only once if the response is lost and the plan %s', async (_, newPlans, sent) => {
  await back.signIn('owner')
  const { savePlansOnce } = await import('./savePlansOnce')
  const { blockPageDuringAction } = await import('@/platform/dialogs')
  const { Failure } = await import('@/platform/failure')
  const end = blockPageDuringAction()
  let count = 0
  back.answer = () => new Response('{"code":0,"data":null}', { status: count++ ? 200 : 504 })

  const plans = draft()
  const list = (length: number) =>
    Array.from({ length }, (__, id) => ({ ...stored, id: String(id) }) as ServicePlan)
  const find = async () => {
    if (newPlans === undefined) throw new Failure('request:fail')
    return list(newPlans)
  }
  const first = await savePlansOnce(plans, find).catch((failure) => failure.mayHaveSucceeded)
  expect(first).toBe(newPlans === 2 ? undefined : true)
  await savePlansOnce(plans, async () => list(2))
  expect(count).toBe(sent)
  back.answer = undefined
  end()
})
