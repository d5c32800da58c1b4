import { expect, test } from 'vitest'
import { startBackEnd } from '../../../../tests/backend'

const back = startBackEnd()
const done = { code: 0 }

test('lists shops, disables a shop, and sets its points warning', async () => {
  const { shopId: id = '' } = await back.signIn('admin')
  const { getPage, getPointsShopRecordPage, shopEnable, shopinfoPointsWarn } = await import('./shops')
  expect(await getPage({})).toMatchObject(done)
  const query = '?current=1&size=10&descs=create_time&name=100%25%26'
  await getPage(query)
  expect(back.seen.at(-1)!.line).toBe(`GET /mall/shopinfo/page${query}`)

  const { getObj } = await import('@/api/shopInfo')
  const { levelId } = (await getObj(id)).data
  expect(await shopEnable({ id, enable: 0, levelId })).toMatchObject(done)
  expect(await shopinfoPointsWarn({ id, pointsWarn: 500, isWarn: '1' })).toMatchObject(done)
  expect((await getObj(id)).data).toMatchObject({ enable: 0, pointsWarn: 500, isWarn: '1' })
  const page = { current: 1, size: 10 }
  expect(await getPointsShopRecordPage({ ...page, shopId: id, waterType: '-1' })).toMatchObject(done)
})
