/*
 * Serves dishes and their extras to the restaurant pages. Dishes share the goods table, so the
 * list is narrowed to `goodsType` 20 unless the query names another type, and extras are a fixed
 * list.
 */
import type { EndpointGroup } from '../../api.ts'
import { paginate } from '../../framework/createTable.ts'
import { sampleIdGenerator } from '../../framework/values.ts'

const materialId = sampleIdGenerator('foodmaterial')
const materials = ['加辣', '加香菜', '加荷包蛋', '加浇头', '打包餐具'].map((name, index) => ({
  id: materialId(),
  name,
  price: 2 * index,
}))

/** Endpoints for dishes. Dishes are stored in the same table as all other goods. */
export const dishEndpoints: EndpointGroup = (api, { goods, shopCategories }) => {
  api.get('/tvxmall/food/material/page', ({ query }) => paginate(materials, query))

  api.get('/tvxmall/food/goodsspu/page', ({ query: { goodsSpuShopCategoryId: category, ...query } }) => {
    // Choosing a category also finds dishes in the categories below it: a category C under B under
    // A has the `parentIds` A and B, so both match it.
    const isIn = (id: string) =>
      id === category || shopCategories.rows.some((one) => one.id === id && one.parentIds.includes(category!))
    const found = goods.rows.filter((spu) => spu.goodsSpuShopCategoryList?.some(({ cateId }) => isIn(cateId)))
    return paginate(category ? found : goods.rows, { goodsType: '20', ...query })
  })
  api.post('/tvxmall/food/goodsspu', ({ body }) => goods.add(body))
  api.put('/tvxmall/food/goodsspu', ({ body }) => goods.replace(body))
}
