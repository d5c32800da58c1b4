import type { Code } from '@/common/codes'

/** A spec that a shop has for its goods, such as a colour or a size. */
export interface GoodsSpecRecord {
  id: string
  name: string
  shopId?: string
  /** 0 for a shop's own. */
  isPlatform?: Code
}

export interface GoodsSpecValue {
  id: string
  name: string
  specId: string
  shopId?: string
}
