import { isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import { priceProblem, stockProblem } from './goodsSku'
import type { SkuSpec } from './goodsSpu'

/** Goods in the platform's library, from which all shops can copy. */
export interface LibraryGoods {
  id: string
  name: string
  picUrls?: string[] | null
  priceDown?: Code | null
  priceUp?: Code | null
  /** Number of items sold, despite the field's name. */
  stock?: Code | null
}

export interface LibrarySku {
  skuId: string
  specs?: Pick<SkuSpec, 'specName' | 'specValueName'>[] | null
  salesPrice?: Code | null
  stock?: Code | null
}

export interface LibraryGoodsDetail {
  goodsSpuId: string
  goodsSpuName: string
  /** "1" if there are several SKUs. */
  specType?: Code
  spuSpecVos?: LibrarySku[] | null
}

/** A row of the form for importing several library goods at once. */
export interface LibraryImportRow extends Pick<LibraryGoods, 'name' | 'priceDown' | 'priceUp'> {
  spuId: string
  /** Percentage that the shop adds to the platform's price. */
  floatingProportion: Code
  stock: Code
}

/** Settings for importing goods: the shops that get the goods, the shop category and the commission rule. */
export interface ShopPlacement {
  shopIds: string[]
  goodsSpuShopCategoryList: { cateId: string }[]
  $goodsSpuShopCategoryList?: string
  distributionRuleId: string
  $distributionRuleId?: string
}

/** Request for importing goods of the platform's library into shops. */
export interface LibraryImport<Row> extends ShopPlacement {
  /** Name of the goods. `name` and `goodsSpuId` are empty if several goods are imported at once. */
  name: string
  goodsSpuId: string
  specType?: Code
  spuSpecVos: Row[]
}

export function validateLibraryGoods({ goodsSpuName, spuSpecVos }: LibraryGoodsDetail): FieldErrors {
  const lacks = (field: 'salesPrice' | 'stock') => Boolean(spuSpecVos?.some((sku) => isEmpty(sku[field])))
  return {
    name: !goodsSpuName && '请输入商品名称',
    salesPrice: (lacks('salesPrice') && '请输入销售价或库存') || priceProblem(spuSpecVos ?? []),
    // Missing prices and missing stocks have the same error text. It is only shown once, at the price.
    stock: (!lacks('salesPrice') && lacks('stock') && '请输入销售价或库存') || stockProblem(spuSpecVos ?? []),
  }
}

export const newLibraryImportRow = ({ id, name, priceDown, priceUp }: LibraryGoods): LibraryImportRow => ({
  ...{ stock: '', floatingProportion: '', spuId: id },
  ...{ name, priceDown, priceUp },
})

/** Fills empty fields of an import row with the default values: no markup on the platform's price, and a stock of 100. */
export const withDefaultMarkupAndStock = (line: LibraryImportRow): LibraryImportRow => ({
  ...line,
  floatingProportion: line.floatingProportion || '0',
  stock: line.stock || '100',
})
