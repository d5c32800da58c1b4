/*
 * Offers a built-in library of goods and services that shops can copy into their own goods. The
 * shop first reads a page of library items or the SKUs of a single item, then sends a selection to
 * one of two POST endpoints. Both end in `addToShops`, which writes to the `goods` table, and
 * differ only in how they determine the price and stock of a SKU. The library itself is built when
 * the endpoints are registered and is only read here.
 */
import type { EndpointGroup } from '../../api.ts'
import { paginate, createTable } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { sampleIdGenerator, samplePicturePath, pseudoRandom, roundMoney } from '../../framework/values.ts'

/** Sample goods with their price, or with a price for each size, e.g. `{ '500g': 68, '1kg': 128 }`. */
type SampleGoods = [name: string, picture: string, price: number | Record<string, number>]

const goodsLines: SampleGoods[] = [
  ['长白山椴树蜜 天然成熟蜜 玻璃瓶装 家庭实惠装', 'oil', { '500g': 68, '1kg': 128 }],
  ['内蒙古燕麦片 即食无添加蔗糖', 'rice', { '750g': 29.9, '1.5kg': 55 }],
  ['安吉白茶 雨前 100g', 'tea', 168],
  ['黄山贡菊 50g', 'tea', 36.8],
  ['橄榄油 特级初榨 750ml', 'oil', 99],
  ['盘锦蟹田大米 5kg', 'rice', 59.9],
  ['全麦吐司 无蔗糖 400g', 'bread', 16.5],
  ['纯牛奶 200ml×24盒', 'milk', 79.9],
  ['库尔勒香梨 3kg', 'apple', 39.9],
  ['海南小台农芒果', 'orange', { '2.5kg': 32.8, '4.5kg': 54 }],
  ['柴鸡蛋 40枚', 'eggs', 52],
  ['护手霜 三支装', 'cream', 45],
  ['水彩笔 48色', 'palette', 39.9],
  ['手冲咖啡礼盒', 'cup', 1288],
]
const serviceLines: SampleGoods[] = [
  ['精油护理', 'lotus', { 肩颈: 89, 背部: 129, 全身: 199 }],
  ['水彩体验课 90分钟', 'palette', 120],
  ['美甲上门 纯色', 'polish', 138],
  ['头皮护理 40分钟', 'scissors', 158],
  ['儿童理发', 'scissors', 48],
  ['肩颈按摩 30分钟', 'lotus', 118],
]

/** Creates the platform's goods library, from which all shops can copy goods. */
function sampleLibrary() {
  const id = sampleIdGenerator('librarygoods')
  const skuId = sampleIdGenerator('librarysku')
  // One spec is shared by all SKUs that have a size, so an item never has more than one spec.
  // `addToShops` relies on this when it keeps only the first.
  const spec = { specId: sampleIdGenerator('libraryspec')(), specName: '规格' }
  const valueId = sampleIdGenerator('librarysize')
  // A plain price becomes a single SKU without specs: 168 turns into `{ '': 168 }`, and the empty
  // size yields an empty `specs` list. With `{ '500g': 68, '1kg': 128 }` there are two SKUs, each
  // with its own value id.
  const sample =
    (goodsType: 1 | 2, goodsUnit: string) =>
    ([name, drawing, price]: SampleGoods, index: number) => ({
      id: id(),
      name,
      goodsType,
      goodsUnit,
      picUrls: [samplePicturePath(drawing)],
      sold: pseudoRandom(index, 5000),
      skus: Object.entries(typeof price === 'number' ? { '': price } : price).map(([size, salesPrice]) => ({
        id: skuId(),
        specs: size ? [{ ...spec, specValueId: valueId(), specValueName: size }] : [],
        salesPrice,
        stock: 100,
      })),
    })
  return [...goodsLines.map(sample(1, '件')), ...serviceLines.map(sample(2, '次'))]
}

type LibraryGoods = ReturnType<typeof sampleLibrary>[number]
/**
 * Both fields are unknown because they can come straight from a request body.
 */
type PriceAndStock = { salesPrice: unknown; stock: unknown }

/**
 * The part of the request body that both import endpoints share. One copy is made for each entry
 * of `shopIds`, and an empty `distributionRuleId` switches distribution off for the copies.
 */
interface LibraryImport {
  name: string
  goodsSpuId: string
  distributionRuleId: string
  shopIds: string[]
  goodsSpuShopCategoryList: { cateId: string }[]
}

export const goodsLibraryEndpoints: EndpointGroup = (api, { goods, shops }) => {
  const library = createTable(sampleLibrary())

  api.get('/mall/library/goodsSpu/library', ({ query }) => {
    const found = paginate(library.rows, query)
    const records = found.records.map(({ skus, sold, ...spu }) => {
      // Every library item has at least one SKU. With an empty list, `Math.min` would return
      // Infinity.
      const prices = skus.map((sku) => sku.salesPrice)
      return { ...spu, stock: sold, priceDown: Math.min(...prices), priceUp: Math.max(...prices) }
    })
    return { ...found, records }
  })

  // The id pattern accepts digits only, so the path ending in `library` above can't be mistaken
  // for an id.
  api.get('/mall/library/goodsSpu/:id{[0-9]+}', ({ params }) => {
    const { id, name, skus } = library.get(params.id)
    // The SKU id is sent as `skuId`, the key by which `selectedByShopIds` later matches the prices
    // that come back.
    return {
      goodsSpuId: id,
      goodsSpuName: name,
      specType: skus.length > 1 ? '1' : '0',
      spuSpecVos: skus.map(({ id: skuId, ...sku }) => ({ ...sku, skuId })),
    }
  })

  /** Copies goods from the platform's library to shops. Returns the ids of the new goods. */
  function addToShops(
    { skus, ...spu }: LibraryGoods,
    { shopIds, distributionRuleId, goodsSpuShopCategoryList }: LibraryImport,
    priceOf: (sku: LibraryGoods['skus'][number]) => PriceAndStock,
  ) {
    // Has one entry for goods with sizes and none for others, so its length also serves as
    // `specType`. For sizes 500g and 1kg, the entry has two leaves, one for each size.
    const spuSpec = skus
      .flatMap((sku) => sku.specs)
      .slice(0, 1)
      .map(({ specId, specName }) => ({
        id: specId,
        value: specName,
        leaf: skus.flatMap((sku) =>
          sku.specs.map(({ specValueId, specValueName }) => ({ id: specValueId, value: specValueName })),
        ),
      }))
    return shopIds.map(
      (shopId) =>
        goods.add({
          ...spu,
          sold: undefined,
          shopId: shops.get(shopId).id,
          shelf: 1,
          // Goods from the platform's library don't have to be approved again.
          verifyStatus: '1',
          specType: spuSpec.length,
          spuSpec,
          skus: skus.map((sku) => {
            const specIds = sku.specs.map((one) => `${one.specId}-${one.specValueId}`).join('_')
            // The empty id makes `checkAndCompleteGoods` assign a new one, so copies in several
            // shops don't share SKU ids. `priceOf` still receives the library SKU with its
            // original id, and its result comes last to replace the library's price and stock.
            return { ...sku, id: '', enable: '1', specIds, ...priceOf(sku) }
          }),
          goodsSpuShopCategoryList,
          distributionFlag: distributionRuleId ? 1 : 0,
          distributionRuleId,
        }).id,
    )
  }

  // Accepts digits only: "12" becomes 12, while "", "-1", "1.5" and a missing value are refused.
  const parseStock = (value: unknown) =>
    /^\d+$/.test(String(value)) ? Number(value) : refuse('库存请填写整数')

  api.post<LibraryImport & { spuSpecVos: (PriceAndStock & { skuId: string })[] }>(
    '/mall/library/goodsSpu/selectedByShopIds',
    ({ body }) =>
      addToShops({ ...library.get(body.goodsSpuId), name: body.name }, body, (sku) => {
        // Each SKU of the library item needs an entry in the request. Entries with an unknown
        // `skuId` are ignored.
        const { salesPrice, stock } =
          body.spuSpecVos.find((one) => one.skuId === sku.id) ?? refuse('请填写每个规格的销售价')
        return { salesPrice: String(salesPrice), stock: parseStock(stock) }
      }),
  )

  // `floatingProportion` is the percentage that the shop adds to the platform's price.
  api.post<LibraryImport & { spuSpecVos: { spuId: string; floatingProportion: unknown; stock: unknown }[] }>(
    '/mall/library/goodsSpu/allSelected',
    ({ body }) => {
      if (!body.spuSpecVos.length) refuse('请选择要上架的商品')
      // All rows are checked before the first copy is added, so a wrong percentage or stock in the
      // last row doesn't leave the earlier rows imported.
      const rows = body.spuSpecVos.map((row) => {
        const share = Number(row.floatingProportion)
        // The negated comparison also catches NaN, which `share < 0` would let through.
        if (!(share >= 0)) refuse('上浮比例请填写数字')
        return { spu: library.get(row.spuId), factor: 1 + share / 100, stock: parseStock(row.stock) }
      })
      // The ids of all copies form one flat list: two items for three shops give six ids. A
      // library price of 68 with 10 percent added becomes 74.8.
      return rows.flatMap(({ spu, factor, stock }) =>
        addToShops(spu, body, (sku) => ({ salesPrice: String(roundMoney(sku.salesPrice * factor)), stock })),
      )
    },
  )
}
