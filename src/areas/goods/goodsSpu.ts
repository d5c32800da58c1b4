/** One price of goods; goods without specs have a single one. */
export interface GoodsSku {
  id: string
  salesPrice: string
}

export interface GoodsSpu {
  id: string
  name: string
  skus: GoodsSku[]
}

/** A spec of goods with the values that its skus combine. */
export interface GoodsSpec {
  id: string
  value: string
  leaf: { id: string; value: string }[]
}
