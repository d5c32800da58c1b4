import { expect, test } from 'vitest'
import { startBackEnd, findGoods } from '../../../../tests/backend'

const back = startBackEnd()

test('loads goods with their specs and SKUs', async () => {
  const api = await import('./goods')
  const { addGoods } = await import('@/areas/courses/api/courseGoods')
  const { getGoods, getGoodsspu } = await import('@/areas/marketing/api/activityGoods')
  const { id: teacherId, shopId } = await back.signIn('owner')
  const { id } = await findGoods('阳光玫瑰葡萄')
  expect((await api.getObj(id)).data).toMatchObject({
    id,
    skus: [{ salesPrice: '39' }, { salesPrice: '76' }, { salesPrice: '139' }],
  })
  expect((await api.goodsSpecGet({ spuId: id })).data).toMatchObject([
    { value: '规格', leaf: [{ value: '1串' }, {}, {}] },
  ])
  expect(await getGoodsspu(id)).toMatchObject({ statusCode: 200, data: [{ name: '1串' }, {}, {}] })
  expect((await getGoods({ name: '阳光玫瑰葡萄', shopId })).data).toMatchObject([{ id }])

  const course = await addGoods({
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
