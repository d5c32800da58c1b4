/*
 * Follows one loading plan through its whole life against the test back end: draft, dispatch,
 * loading, departure, handover and completion. The steps build on each other, since each changes
 * the state that the next one checks, so they can't be reordered.
 */
import { expect, test } from 'vitest'
import { startBackEnd } from '../../../../tests/backend'

const back = startBackEnd()
const page = { current: 1, size: 10 }

test('adds parcels to a loading plan, starts the transport and completes the plan after the last parcel', async () => {
  const plans = await import('./loadingPlans')
  const { getDeliveryNotes } = await import('./deliveryNotes')
  const { id, username, phone } = await back.signIn('depot')
  const draft = { mast_name: username, mast_id: id, mast_phone: phone!, departure_time: 1_800_000_000 }

  // A blank licence plate is refused with a message, and no draft is stored: the list below counts
  // only the plan created next.
  expect(await plans.createLoadingPlan('1', { ...draft, mast_car_code: ' ' })).toMatchObject({
    msg: '车牌号码不正确',
  })
  await plans.createLoadingPlan('1', { ...draft, mast_car_code: '苏E12345' })
  const drafts = await plans.getLoadingPlans({ ...page, status: 1, departure_time: 1_800_000_000 })
  expect(drafts.data).toMatchObject({ count: 1, list: [{ mast_id: id, parcel_num: 0 }] })
  const plan = drafts.data.list![0]!.id
  // With 18 digits the id exceeds the integers a JavaScript number holds exactly, so it has to
  // stay text.
  expect(plan).toMatch(/^\d{18}$/)
  // Checks the order of the fields in the last request, not just their presence.
  expect([...new URLSearchParams(back.seen.at(-1)!.body).keys()].slice(0, 5)).toEqual([
    'method',
    'status',
    'currentPage',
    'perPage',
    'departure_time',
  ])

  await plans.updateLoadingPlanStatus(plan, '2')
  // The transport can't start while the plan is empty.
  expect(await plans.updateLoadingPlanStatus(plan, '3')).toMatchObject({ code: 1, msg: '还没有装车的包裹' })
  const pool = await getDeliveryNotes({ ...page, status: 2, user_id: '' })
  const [one, other, third] = pool.data.list!.map((note) => note.id)
  await plans.addDeliveryNotesToLoadingPlan(plan, [one!, other!])
  await plans.loadOrHandOverNote(plan, third!)
  // Loading the same note twice is refused, so the pool shrinks by 3 and not by 4.
  expect(await plans.loadOrHandOverNote(plan, third!)).toMatchObject({ code: 1 })
  expect((await getDeliveryNotes({ ...page, status: 2, user_id: '' })).data.count).toBe(pool.data.count - 3)

  await plans.updateLoadingPlanStatus(plan, '3')
  expect((await plans.getCurrentLoadingPlanOfDriver(id)).data).toMatchObject({
    plan_info: { id: plan, ing_count: 3 },
    invoice_list: [{}, {}, {}],
  })
  // The plan has departed, so the request that loaded notes before now hands one over. Of 3 notes,
  // one is delivered, one is returned and one remains.
  await plans.loadOrHandOverNote(plan, one!)
  await plans.reportUndeliveredNote(id, { invoice_id: other!, plan_id: plan, status: '2' })
  const notes = { invoice_status: 4, plan_id: plan, user_id: '' }
  expect((await plans.getLoadingPlanOfDriver(id, notes)).data).toMatchObject({
    plan_info: { status: 3, ing_count: 1, end_count: 1, return_count: 1 },
    invoice_list: [{ id: third }],
  })
  // Handing over the last note moves the plan to status 4 without a separate status request.
  await plans.loadOrHandOverNote(plan, third!)
  expect((await plans.getDeliveredLoadingPlansOfDriver({ ...page, mast_id: id })).data).toMatchObject({
    count: 1,
    list: [{ id: plan, status: 4, delivery_time: expect.any(Number) }],
  })
  expect(await plans.getCurrentLoadingPlanOfDriver(id)).toMatchObject({ code: 1, msg: '暂无运单' })
})
