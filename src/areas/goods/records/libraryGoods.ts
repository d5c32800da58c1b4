import { isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import { priceProblem, stockProblem } from './goodsSku'
import type { SkuSpec } from './goodsSpu'

/** What the platform has for all shops. */
export interface LibraryGoods {
  id: string
  name: string
  picUrls?: string[] | null
  priceDown?: Code | null
  priceUp?: Code | null
  /** How many were sold. */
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
  /** "1" for several skus. */
  specType?: Code
  spuSpecVos?: LibrarySku[] | null
}

/** One of several goods that are taken together. */
export interface LibraryImportRow extends Pick<LibraryGoods, 'name' | 'priceDown' | 'priceUp'> {
  spuId: string
  /** What the shop adds to the platform's price. */
  floatingProportion: Code
  stock: Code
}

/** Where goods stand in a shop, and how their commissions are shared. */
export interface ShopPlacement {
  shopIds: string[]
  goodsSpuShopCategoryList: { cateId: string }[]
  $goodsSpuShopCategoryList?: string
  distributionRuleId: string
  $distributionRuleId?: string
}

/** How goods of the library go onto a shelf. */
export interface LibraryImport<Row> extends ShopPlacement {
  /** Both empty for several goods. */
  name: string
  goodsSpuId: string
  specType?: Code
  spuSpecVos: Row[]
}

/** What a shop must still say before one goods can go onto its shelf. */
export function validateLibraryGoods({ goodsSpuName, spuSpecVos }: LibraryGoodsDetail): FieldErrors {
  const lacks = (field: 'salesPrice' | 'stock') => Boolean(spuSpecVos?.some((sku) => isEmpty(sku[field])))
  return {
    name: !goodsSpuName && '请输入商品名称',
    salesPrice: (lacks('salesPrice') && '请输入销售价或库存') || priceProblem(spuSpecVos ?? []),
    // Once is enough.
    stock: (!lacks('salesPrice') && lacks('stock') && '请输入销售价或库存') || stockProblem(spuSpecVos ?? []),
  }
}

export const newLibraryImportRow = ({ id, name, priceDown, priceUp }: LibraryGoods): LibraryImportRow => ({
  ...{ stock: '', floatingProportion: '', spuId: id },
  ...{ name, priceDown, priceUp },
})

/** What was left open is the platform's price, and a stock of a hundred. */
export const withDefaultMarkupAndStock = (line: LibraryImportRow): LibraryImportRow => ({
  ...line,
  floatingProportion: line.floatingProportion || '0',
  stock: line.stock || '100',
})
