/*
 * Exercises the activity requests against the test back end, and the merging of promotions against
 * canned replies. The steps of the first test build on each other, because the update needs the
 * record that was saved and found before.
 */
import { expect, test } from 'vitest'
import { startBackEnd, findGoods, loadRecords } from '../../../../tests/backend'

const back = startBackEnd()

test('saves, finds and disables marketing activities', async () => {
  // Loaded inside the test because a static import would be evaluated before `startBackEnd()`
  // runs.
  const { bargainApi, grouponApi, seckillApi } = await import('./activities')
  const { shopId = '' } = await back.signIn('owner')
  const grapes = await findGoods('阳光玫瑰葡萄')
  const activity = {
    shopId,
    name: '周末特惠 A&B',
    spuId: grapes.id,
    skuId: grapes.skus[0]!.id,
    picUrl: '',
    shareTitle: '',
    enable: '1',
    validBeginTime: '2026-12-22 00:00:00',
    validEndTime: '2066-12-31 00:00:00',
    validTime: [],
    sort: '',
  }
  const groupon = { ...activity, grouponPrice: '29.9', grouponNum: '3', duration: '24', grouponRule: '' }
  // An empty price must be refused with code 1, so only the next save creates a record.
  expect(await grouponApi.save({ ...groupon, grouponPrice: '' })).toMatchObject({ code: 1 })
  expect(await grouponApi.save(groupon)).toMatchObject({ code: 0 })
  const found = async () => {
    // The `&` must be encoded in the query, otherwise the name would end after "A".
    const query = { current: 1, size: 10, descs: 'create_time', shopId, name: 'A&B' } as const
    return (await grouponApi.getPage(query)).data.records
  }
  const [saved] = await found()
  expect(saved).toMatchObject({ enable: 1, shopInfo: { name: expect.stringContaining('城南鲜果') } })
  await grouponApi.save({ ...saved!, grouponPrice: '25', enable: 0 }, 'put')
  // The array must match in length too, so this also proves that "put" added no second record.
  expect(await found()).toMatchObject([{ id: saved!.id, grouponPrice: '25', enable: 0 }])

  const bargain = {
    bargainPrice: '0',
    cutMin: '1',
    cutMax: '5',
    validHour: '24',
    selfCut: '1',
    floorBuy: '0',
  }
  await bargainApi.save({ ...activity, ...bargain, cutRule: '' })
  await seckillApi.save({ ...activity, seckillPrice: '9.9', limitNum: '10', eachLimitNum: '' })
  for (const kind of ['bargaininfo', 'seckillinfo'])
    expect(await loadRecords(`/mall/${kind}/page`, { shopId, name: 'A&B' })).toHaveLength(1)
})

test.each([
  ['only the requested type', { 1: [5, 2], 2: [4] }],
  ['both types', { 1: [5, 4, 2], 2: [5, 4, 2] }],
])('merges the promotions of two types without duplicates if each response contains %s', async (_, found) => {
  const { getPromotionsOfTypes } = await import('./promotions')
  await back.signIn('owner')
  back.answer = ({ url }) => {
    const ids = found[new URL(url).searchParams.get('type') as unknown as 1 | 2]
    // The id doubles as the day, e.g. 5 becomes 2026-12-05, so newest first means 5, 4, 2.
    const records = ids.map((id) => ({ id: String(id), createTime: `2026-12-0${id} 10:00:00` }))
    return Response.json({ code: 0, data: { records, total: records.length } })
  }
  const { data } = await getPromotionsOfTypes({ types: [1, 2], status: 1, current: 1, size: 10 })
  back.answer = undefined
  // In the second case six rows arrive, and merging by id leaves three.
  expect(data.records.map(({ id }) => id)).toEqual(['5', '4', '2'])
})
