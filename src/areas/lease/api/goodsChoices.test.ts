import { expect, test } from 'vitest'
import { startBackEnd } from '../../../../tests/backend'

const back = startBackEnd()

test('loads the brands and commission rules of the tenant', async () => {
  const { getGroupsList, getSelectNoShop } = await import('./goodsChoices')
  await back.signIn('owner')
  expect((await getSelectNoShop()).data).toMatchObject([{ brandName: '城南优选' }, {}, {}])
  expect((await getGroupsList()).data).toMatchObject([{ gid: '1' }, {}, {}])
})
