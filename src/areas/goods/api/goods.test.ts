import { expect, test } from 'vitest'
import { backEnd, goodsNamed } from '../../../../tests/backend'

const back = backEnd()

test('goods come with their specs, and those that are added have their lowest price', async () => {
  const api = await import('./goods')
  const { id: teacherId, shopId } = await back.signIn('owner')
  const { id } = await goodsNamed('阳光玫瑰葡萄')
  expect((await api.getObj(id)).data).toMatchObject({
    id,
    skus: [{ salesPrice: '39' }, { salesPrice: '76' }, { salesPrice: '139' }],
  })
  expect((await api.goodsSpecGet({ spuId: id })).data).toMatchObject([
    { value: '规格', leaf: [{ value: '1串' }, {}, {}] },
  ])
  expect(await api.getGoodsspu(id)).toMatchObject({ statusCode: 200, data: [{ name: '1串' }, {}, {}] })
  expect((await api.getGoods({ name: '阳光玫瑰葡萄', shopId })).data).toMatchObject([{ id }])

  const course = await api.addGoods({
    id: '',
    name: '水彩入门',
    goodsType: 2,
    specType: 0,
    skus: [{ salesPrice: '99', marketPrice: '129', enable: 1 }],
    picUrls: [],
    teacherId,
  })
  expect((await api.getObj(course.data)).data).toMatchObject({ name: '水彩入门', priceDown: 99 })
})

test('the tenant has brands and rules of distribution to choose from', async () => {
  const { getGroupsList, getSelectNoShop } = await import('./goodsEdit')
  await back.signIn('owner')
  expect((await getSelectNoShop()).data).toMatchObject([{ brandName: '城南优选' }, {}, {}])
  expect((await getGroupsList()).data).toMatchObject([{ gid: '1' }, {}, {}])
})
