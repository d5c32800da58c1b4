import { channel } from '@/platform/events'
import type { ConsignedGoods } from './records/consignedGoods'
import type { GoodsSku } from './records/goodsSpu'
import type { LibraryGoods } from './records/libraryGoods'

/** A value of a spec; the goods are sold in the checked ones. */
export interface SpecChoice {
  id: string
  name: string
  checked?: boolean
}

/** A spec of the goods being edited, with all its values. A new row has no spec yet. */
export interface SpecRow {
  id?: string
  value?: string
  leaf: SpecChoice[]
}

/** What pages leave here for the one that they open next. A reload of the app loses it. */
export const handover: {
  /** From the goods editor to the pages of its specs and prices. */
  currentGoodsSpecs?: SpecRow[]
  currentGoodsSpecsValue?: GoodsSku[]
  /** The consigned goods to be changed. */
  distributionGoodsDetail?: ConsignedGoods
  /** What was ticked in the platform's library. */
  allSelectedGoodsList?: LibraryGoods[]
} = {}

/** What these pages answer: the field of the goods named by `key` becomes `data`, then `toast` is shown. */
export const setSkuData = channel<
  { toast?: string } & ({ key: 'skus'; data: GoodsSku[] } | { key: 'spuSpec'; data: SpecRow[] })
>()
