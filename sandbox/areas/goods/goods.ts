import type { EndpointGroup } from '../../api.ts'
import { type Query, type Row, type Table, paginate, filterAndSort } from '../../framework/createTable.ts'
import { addRecordEndpoints } from '../../framework/endpoints.ts'
import { refuse } from '../../framework/refusal.ts'
import { sumAmounts } from '../../framework/statistics.ts'
import { newId, roundMoney } from '../../framework/values.ts'
import { isPaidAndKept } from '../orders/order.ts'
import type { Shop } from '../shop/shops.ts'
import type { sampleGoods, sampleShopCategories } from './goods.samples.ts'

type StoredGoods = ReturnType<typeof sampleGoods>[number]

/**
 * Returns the text that distinguishes a SKU from the other SKUs of the goods, e.g. "5kg" or "large". Empty for SKUs that have
 * neither specs nor a name.
 */
export const skuSpecText = ({ specs, valueName }: StoredGoods['skus'][number]): string =>
  valueName || (specs ?? []).map((spec) => spec.specValueName).join(' ')

/** Checks goods that a shop saves and adds the fields that the app doesn't send, e.g. the lowest price. */
export const checkAndCompleteGoods = (goods: StoredGoods, shops: Table<Shop>) => {
  if (!goods.skus?.length) return refuse('商品至少需要一个规格')
  if (goods.skus.some((sku) => !(parseFloat(sku.salesPrice) >= 0))) refuse('请填写每个规格的销售价')
  const prices = goods.skus.map((sku) => Number(sku.salesPrice))
  return {
    ...goods,
    // The app sends the type of new goods as text, so it is converted to a number.
    goodsType: Number(goods.goodsType) as StoredGoods['goodsType'],
    verifyStatus: goods.verifyStatus ?? '0',
    saleNum: goods.saleNum ?? 0,
    skus: goods.skus.map((sku) => ({ ...sku, id: sku.id || newId() })),
    priceDown: Math.min(...prices),
    priceUp: Math.max(...prices),
    shopName: shops.rows.find((shop) => shop.id === goods.shopId)?.name ?? '',
  }
}

export type Goods = ReturnType<typeof checkAndCompleteGoods>

type ShopCategory = ReturnType<typeof sampleShopCategories>[number]

/** Checks a category before a shop's change is stored. Removes the subcategories, which are stored as records of their own. */
export function checkAndCompleteCategory(sent: ShopCategory) {
  const parentIds = (sent.parentIds ?? []).map(String).filter((id) => id !== '0')
  if (parentIds.includes(sent.id)) refuse('不能移到自己的下级分类')
  const parentId = String(sent.parentId ?? '0')
  return {
    ...sent,
    parentId,
    parentIds,
    sort: Number(sent.sort ?? 0),
    children: undefined,
    $parentId: undefined,
  }
}

interface Category extends Row {
  parentId?: unknown
  sort?: number
}

/** Builds the category tree from a flat list. Only categories with subcategories get the field `children`. */
function buildCategoryTree(categories: readonly Category[]): object[] {
  const sorted = [...categories].sort((a, b) => (a.sort ?? 0) - (b.sort ?? 0))
  const grow = (category: Category): object => {
    const children = sorted.filter((one) => one.parentId === category.id).map(grow)
    return { ...category, children: children.length ? children : undefined }
  }
  return sorted.filter(({ parentId }) => !sorted.some((one) => one.id === parentId)).map(grow)
}

export const goodsEndpoints: EndpointGroup = (
  api,
  { categories, consigned, goods, orders, shopCategories, specs, specValues },
) => {
  // Adds the id of the user's current shop to a query that contains no shop id.
  const withCurrentShop = ({ shopId, query }: { shopId: string; query: Query }) => ({ shopId, ...query })

  api.get('/mall/goodsspu/page', (call) => paginate(goods.rows, withCurrentShop(call)))
  addRecordEndpoints(api, '/mall/goodsspu', goods)
  api.get('/mall/goodsspu/serviceList', (call) =>
    filterAndSort(goods.rows, { ...withCurrentShop(call), goodsType: '2' }),
  )
  api.post('/mall/goodsspu/add', ({ body, shopId }) => goods.add({ ...body, shopId }).id)

  /** Returns the table that contains the goods with this id. Resold goods of other shops are in a separate table. */
  const tableWithGoods = (id = '') => (consigned.rows.some((spu) => spu.id === id) ? consigned : goods)
  const changeAll = (ids = '', fields: object) =>
    void ids.split(',').map((id) => tableWithGoods(id).change({ ...fields, id }))
  api.put('/mall/goodsspu/shelf', ({ query }) => changeAll(query.ids, { shelf: Number(query.shelf) }))
  api.put('/mall/goodsspu/verify', ({ query: { ids, ...review } }) => changeAll(ids, review))

  // The numbers of views, favorites and cart additions are invented. They are calculated from the number of sold items.
  api.get('/mall/goodsspu/getSpuDetail', ({ query }) => {
    const spu = tableWithGoods(query.id).get(query.id)
    const bought = orders.rows.flatMap((order) =>
      order.listOrderItem.filter((item) => item.spuId === spu.id).map((item) => ({ ...item, order })),
    )
    const kept = bought.filter(({ isRefunded, order }) => isPaidAndKept(order) && !isRefunded)
    // Number of sold items that have no order in the sample data. Their revenue is estimated from the current price.
    const earlier = Math.max(spu.saleNum - sumAmounts(kept, (item) => item.quantity), 0)
    return {
      ...spu,
      sellCount: spu.saleNum,
      addCount: 3 * spu.saleNum,
      viewCount: 14 * spu.saleNum,
      collectCount: Math.floor(spu.saleNum / 4),
      refundCount: bought.filter((item) => item.isRefunded).length,
      totalTransactionAmount: roundMoney(
        sumAmounts(kept, (item) => item.paymentPrice) + earlier * Number(spu.priceDown),
      ),
    }
  })

  // This response is a plain array, without the usual `code` and `data` around it.
  api.get('/mall/goodssku/list/:id', ({ params }) => {
    const { name, skus } = goods.get(params.id)
    return Response.json(skus.map((sku) => ({ ...sku, name: skuSpecText(sku) || name })))
  })

  api.get('/mall/goodsspuspec/tree', ({ query }) => goods.get(query.spuId).spuSpec)
  api.get('/mall/goodscategory/tree', () => buildCategoryTree(categories.rows))
  api.get('/mall/goodscategoryshop/tree', (call) =>
    buildCategoryTree(filterAndSort(shopCategories.rows, withCurrentShop(call))),
  )
  api.delete('/mall/goodscategoryshop/:id', ({ params }) => {
    const { id } = shopCategories.getIfAllowed(params.id)
    if (shopCategories.rows.some((one) => one.parentId === id)) refuse('请先删除下级分类')
    // Goods aren't deleted together with their category. They only lose the category.
    for (const spu of [...goods.rows, ...consigned.rows])
      spu.goodsSpuShopCategoryList = spu.goodsSpuShopCategoryList?.filter(({ cateId }) => cateId !== id)
    return shopCategories.remove(id)
  })
  addRecordEndpoints(api, '/mall/goodscategoryshop', shopCategories)

  api.get('/mall/goodsspec/page', (call) => paginate(specs.rows, withCurrentShop(call)))
  addRecordEndpoints(api, '/mall/goodsspec', specs)
  // New values without a shop id are added to the current shop.
  api.post('/mall/goodsspecvalue', ({ body, shopId }) => specValues.add({ shopId, ...body }))
  addRecordEndpoints(api, '/mall/goodsspecvalue', specValues)
}
