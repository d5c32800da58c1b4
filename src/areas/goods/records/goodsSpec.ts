import type { Code } from '@/common/codes'

/** A spec that shops use for their goods, e.g. colour or size. */
export interface GoodsSpecRecord {
  id: string
  name: string
  shopId?: string
  /** Whether the platform has defined the spec for all shops. 0: no. */
  isPlatform?: Code
}

export interface GoodsSpecValue {
  id: string
  name: string
  specId: string
  shopId?: string
}

/** A value of a spec, e.g. "red". `checked` means that the goods are sold in this value. */
export interface SelectableSpecValue {
  id: string
  name: string
  checked?: boolean
}

/**
 * A row for choosing a spec in the goods editor, with all values of the spec. `id` is missing until the user has chosen a spec.
 */
export interface SpecRow {
  id?: string
  value?: string
  leaf: SelectableSpecValue[]
}
