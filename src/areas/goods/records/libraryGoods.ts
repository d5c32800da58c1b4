import type { Code } from '@/common/codes'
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
export interface LibraryLine extends Pick<LibraryGoods, 'name' | 'priceDown' | 'priceUp'> {
  spuId: string
  /** What the shop adds to the platform's price. */
  floatingProportion: Code
  stock: Code
}

/** How goods of the library go onto the shelves of shops. */
export interface Grounding<Row> {
  /** Both empty for several goods. */
  name: string
  goodsSpuId: string
  specType?: Code
  distributionRuleId: string
  $distributionRuleId?: string
  shopIds: string[]
  goodsSpuShopCategoryList: { cateId: string }[]
  $goodsSpuShopCategoryList?: string
  spuSpecVos: Row[]
}

export const lineOf = ({ id, name, priceDown, priceUp }: LibraryGoods): LibraryLine => ({
  ...{ stock: '', floatingProportion: '', spuId: id },
  ...{ name, priceDown, priceUp },
})
