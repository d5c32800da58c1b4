/** One price of goods; goods without specs have a single one. */
export interface GoodsSku {
  id: string
  salesPrice: string
}

export interface GoodsSpu {
  id: string
  name: string
  skus: GoodsSku[]
  /** The first is the main one. */
  picUrls?: string[] | null
  /** The bar code. */
  spuCode?: string | null
  /** What the cheapest and the dearest sku cost. */
  priceDown?: number | string
  priceUp?: number | string
}

/** A spec of goods with the values that its skus combine. */
export interface GoodsSpec {
  id: string
  value: string
  leaf: { id: string; value: string }[]
}
