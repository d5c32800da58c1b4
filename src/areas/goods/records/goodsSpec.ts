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

/** A value that goods can be sold in; they are sold in the checked ones. */
export interface SelectableSpecValue {
  id: string
  name: string
  checked?: boolean
}

/** A spec of the goods being edited, with all its values. A new row has no spec yet. */
export interface SpecRow {
  id?: string
  value?: string
  leaf: SelectableSpecValue[]
}
