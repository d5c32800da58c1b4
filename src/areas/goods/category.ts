import type { Code } from './goodsSpu'

/** Where goods stand: in the platform's tree, or in the one that a shop has of its own. */
export interface Category {
  id: string
  name: string
  children?: Category[]
}

export interface ShopCategory extends Category {
  /** 0 at the top. */
  parentId?: Code
  /** The path down to the parent. */
  parentIds?: Code[]
  sort?: Code
  /** 0 hides it from customers. */
  enable?: Code
  shopId?: string
  children?: ShopCategory[]
}
