/*
 * Lets a shop resell goods of other shops. A resold product is a separate record in `consigned`,
 * whose `marketId` points to the supplier's goods. The reselling shop sets its own name,
 * categories and sales prices, while the purchase price is worked out from the supplier's current
 * `priceDown`. Saving, both new and changed, goes through `checkConsignedGoods`, and orders are
 * matched to the copies by their goods id.
 */
import type { EndpointGroup } from '../../api.ts'
import { paginate } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { timeDaysAgo, sampleIdGenerator, roundMoney } from '../../framework/values.ts'
import type { Shop } from '../shop/shops.ts'
import { type Goods, skuSpecText } from './goods.ts'

/** Returns the goods that a shop can resell: approved products and services that are on sale in other shops. */
const goodsOfferedByOtherShops = (shopId: string, goods: readonly Goods[]) =>
  goods.filter(
    (spu) => spu.shopId !== shopId && spu.goodsType < 3 && spu.shelf === 1 && spu.verifyStatus === '1',
  )

/** Returns the price at which a shop buys goods of another shop to resell them. */
const consignmentPrice = ({ priceDown }: Goods) => roundMoney(0.8 * priceDown)

/** Creates sample goods that shops resell for other shops. One product still waits for approval, another is off sale. */
export function sampleConsignedGoods(shops: Shop[], goods: Goods[]) {
  const id = sampleIdGenerator('consigned')
  // The first filter keeps the offered goods 0, 4, 8 and so on, and `map` then counts anew from 0.
  // In each shop, copy 0 waits for approval and copy 3 is off sale, which takes at least 13
  // offered goods. The supplier's categories are dropped because a copy may only use categories of
  // its own shop.
  return shops.flatMap((shop) =>
    goodsOfferedByOtherShops(shop.id, goods)
      .filter((_, index) => index % 4 === 0)
      .map((spu, index) => ({
        ...spu,
        id: id(),
        marketId: spu.id,
        shopId: shop.id,
        shelf: index === 3 ? 0 : 1,
        verifyStatus: index ? '1' : '0',
        goodsSpuShopCategoryList: [] as { cateId: string }[],
        createTime: timeDaysAgo(3 * index + 20, 0.5),
      })),
  )
}

interface ConsignedGoodsPayload {
  id?: string
  goodsSpuId: string
  name: string
  shopId: string
  distributionRuleId?: string
  goodsSpuShopCategoryList: { cateId: string }[]
  spuSpecVos: { skuId: string; salesPrice: string }[]
}

export const consignmentEndpoints: EndpointGroup = (api, store) => {
  const { consigned, goods, shopCategories, shops } = store

  api.get('/mall/consignment/goodsSpu/list/page', ({ query: { shopId = '', searchValue, ...page } }) => {
    const offered = goodsOfferedByOtherShops(shopId, goods.rows).map((spu) => ({
      id: spu.id,
      name: spu.name,
      picUrls: spu.picUrls[0],
      consignmentStatus: consignmentPrice(spu),
      salePrice: spu.priceDown,
      stock: spu.saleNum,
      shopId: spu.shopId,
      shopName: spu.shopName,
      shopImg: shops.get(spu.shopId).imgUrl,
    }))
    return paginate(offered, { ...page, name: searchValue ?? '' })
  })

  // Rows are searched, sorted and cut to a page first, so stock and categories are only worked out
  // for the records shown. Stocks are converted because adding strings would join them: '8' and
  // '7' must give 15, not '87'.
  api.get('/mall/consignment/goodsSpu/shop/consignment', ({ query: { searchValue, ...query } }) => {
    const found = paginate(consigned.rows, { ...query, name: searchValue ?? '', descs: 'create_time' })
    const records = found.records.map((spu) => ({
      ...spu,
      skus: undefined,
      picUrls: spu.picUrls[0],
      salePrice: spu.priceDown,
      stock: spu.skus.reduce((sum, sku) => sum + Number(sku.stock), 0),
      category: spu.goodsSpuShopCategoryList.map(({ cateId }) => shopCategories.get(cateId)),
    }))
    return { ...found, records }
  })

  // The id can belong to the supplying shop's goods or to the reselling shop's copy of them. It is missing if the page was opened
  // without an id.
  api.get('/mall/consignment/goodsSpu/shop/:id?', ({ params }) => {
    // For a copy, `marketId` leads to the supplier's goods; otherwise the id is taken as the
    // supplier's own. Name and specs come from the copy if there is one, but the purchase price
    // always comes from the supplier: a `priceDown` of 39.9 gives 31.92. `skuId` is what the page
    // sends back when saving.
    const taken = consigned.rows.find((one) => one.id === params.id)
    const offered = goods.get(taken?.marketId ?? params.id)
    const { name, skus } = taken ?? offered
    return {
      goodsSpuId: offered.id,
      goodsSpuName: name,
      salesPrice: consignmentPrice(offered),
      spuSpecVos: skus.map((sku) => ({ ...sku, skuId: sku.id, skuName: skuSpecText(sku) })),
    }
  })

  // Checks what a shop sends for a new or changed copy and returns just the fields that the shop
  // may set, so `marketId`, `shelf` and `verifyStatus` stay out of an update. The goods must still
  // be on offer, which is tested by object identity: `goods.get` has to return the row itself.
  function checkConsignedGoods({ id, goodsSpuId, name, shopId, ...sent }: ConsignedGoodsPayload) {
    const offered = goods.get(goodsSpuId)
    if (!goodsOfferedByOtherShops(shopId, goods.rows).includes(offered)) refuse('该商品已退出货源市场')
    if (!name.trim()) refuse('请填写商品名称')
    for (const { cateId } of sent.goodsSpuShopCategoryList)
      if (shopCategories.get(cateId).shopId !== shopId) refuse('门店分类不存在')
    // The supplier's current specs decide which specs the copy has. Each needs a sent entry, whose
    // `salesPrice` replaces the supplier's; sent entries for unknown specs are ignored. The spec
    // keeps the supplier's id, so the next save can match it again.
    const skus = offered.skus.map((sku) => ({
      ...sku,
      ...(sent.spuSpecVos.find((one) => one.skuId === sku.id) ?? refuse('请设置每个规格的销售价')),
    }))
    const { distributionRuleId, goodsSpuShopCategoryList } = sent
    return { id, name, shopId, distributionRuleId, goodsSpuShopCategoryList, skus }
  }
  api.post<ConsignedGoodsPayload>('/mall/consignment/goodsSpu/selected', ({ body }) => {
    const { id: marketId, ...offered } = goods.get(body.goodsSpuId)
    // Spread last, so the copy starts unapproved and with no sales even though the supplier's
    // goods are approved and may have sold many.
    const isNew = { marketId, shelf: 1, verifyStatus: '0', saleNum: 0 }
    return consigned.add({ ...offered, ...checkConsignedGoods(body), ...isNew }).id
  })
  api.put<ConsignedGoodsPayload>('/mall/consignment/goodsSpu/shop/updateSave', ({ body }) => {
    consigned.change(checkConsignedGoods(body))
  })

  api.get('/mall/orderinfo/consignmentOrder/page', ({ query }) => {
    // Maps the id of each copy to its purchase price. An order is listed if at least one item is a
    // copy, and such items show this price instead of what the customer paid.
    const offers = new Map(consigned.rows.map((spu) => [spu.id, consignmentPrice(goods.get(spu.marketId))]))
    const found = store.orders.rows
      .filter((order) => order.listOrderItem.some((item) => offers.has(item.spuId)))
      .map((order) => ({
        ...order,
        listOrderItem: order.listOrderItem.map((item) => ({ ...item, salesPrice: offers.get(item.spuId) })),
      }))
    return paginate(found, { ...query, descs: 'create_time' })
  })
}
