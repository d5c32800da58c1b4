/*
 * Completes goods before they are stored and serves goods and categories to the admin pages and
 * the app. `completeGoods` is given the shops first and then one goods record, and derives prices,
 * ids and the shop name from them. The endpoints read the tables directly, change several goods at
 * once by a list of ids, and turn flat category rows into trees.
 */
import type { Area } from '../app.ts'
import { resource } from '../frame/endpoints.ts'
import { refuse } from '../frame/refusal.ts'
import { type Row, type Table, paged, select } from '../frame/rows.ts'
import { newId } from '../frame/values.ts'
import type { sampleGoods } from './goods.samples.ts'
import type { Shop } from './shops.ts'

type Written = ReturnType<typeof sampleGoods>[number]

/** Works out the fields that a shop does not write itself. New goods await their review. */
export const completeGoods = (shops: Table<Shop>) => (goods: Written) => {
  // Without specs there would be no lowest or highest price: `Math.min()` of nothing is Infinity.
  // The prices are compared as numbers, so '19.9' and '42' give 19.9 for `priceDown` and 42 for
  // `priceUp`.
  if (!goods.skus?.length) return refuse('商品至少需要一个规格')
  const prices = goods.skus.map((sku) => Number(sku.salesPrice))
  return {
    ...goods,
    verifyStatus: goods.verifyStatus ?? '0',
    saleNum: goods.saleNum ?? 0,
    skus: goods.skus.map((sku) => ({ ...sku, id: sku.id || newId() })),
    priceDown: Math.min(...prices),
    priceUp: Math.max(...prices),
    shopName: shops.rows.find((shop) => shop.id === goods.shopId)?.name ?? '',
  }
}

/**
 * `completeGoods` returns a function, hence the two nested `ReturnType`s.
 */
export type Goods = ReturnType<ReturnType<typeof completeGoods>>

interface Category extends Row {
  parentId?: unknown
}

/** Categories as the app reads them, each with its `children` if it has any. */
function treeOf(categories: readonly Category[]): object[] {
  const grow = (category: Category): object => {
    const children = categories.filter((one) => one.parentId === category.id).map(grow)
    return { ...category, children: children.length ? children : undefined }
  }
  // A category starts a tree when its parent isn't in the given list, rather than when `parentId`
  // has a special value. A filtered list therefore still shows categories whose parents were
  // filtered out.
  return categories.filter(({ parentId }) => !categories.some((one) => one.id === parentId)).map(grow)
}

export const goods: Area = (api, { goods, categories, shopCategories }) => {
  // Whoever names no shop means the one he works in.
  api.get('/mall/goodsspu/page', ({ shopId, query }) => paged(goods.rows, { shopId, ...query }))
  resource(api, '/mall/goodsspu', goods)
  resource(api, '/mall/goodscategoryshop', shopCategories)
  api.get('/mall/goodsspu/count', ({ shopId }) => select(goods.rows, { shopId }).length)

  // The ids are separated by commas. `id` comes last in the spread so that no field can replace
  // it.
  const changeAll = (ids = '', fields: object) =>
    void ids.split(',').map((id) => goods.change({ ...fields, id }))
  api.put('/mall/goodsspu/shelf', ({ query }) => changeAll(query.ids, { shelf: Number(query.shelf) }))
  api.put('/mall/goodsspu/verify', ({ query: { ids, ...review } }) => changeAll(ids, review))

  // A bare list without an envelope.
  api.get('/mall/goodssku/list/:id', ({ params }) => Response.json(goods.get(params.id).skus))

  api.get('/mall/goodsspuspec/tree', ({ query }) => goods.get(query.spuId).spuSpec)
  api.get('/mall/goodscategory/tree', () => treeOf(categories.rows))
  api.get('/mall/goodscategoryshop/tree', ({ query }) => treeOf(select(shopCategories.rows, query)))
}
