import type { ConsignedGoods } from './records/consignedGoods'
import type { LibraryGoods } from './records/libraryGoods'

/** What pages leave here for the one that they open next. A reload of the app loses it. */
export const handover: {
  /** The consigned goods to be changed. */
  distributionGoodsDetail?: ConsignedGoods
  /** What was ticked in the platform's library. */
  allSelectedGoodsList?: LibraryGoods[]
} = {}
