import { toast } from '@/platform/dialogs'
import { back } from '@/platform/router'
import type { ConsignedGoods } from './records/consignedGoods'
import type { SpecRow } from './records/goodsSpec'
import type { GoodsSku } from './records/goodsSpu'
import type { LibraryGoods } from './records/libraryGoods'

/** A part of the goods being edited that has a page of its own, and what takes over the changes made there. */
interface Part<Value> {
  value: Value
  save: (value: Value) => void
}

/** What pages leave here for the one that they open next. A reload of the app loses it. */
export const handover: {
  goodsSpecs?: Part<SpecRow[]>
  goodsSkus?: Part<GoodsSku[]>
  /** The consigned goods to be changed. */
  distributionGoodsDetail?: ConsignedGoods
  /** What was ticked in the platform's library. */
  allSelectedGoodsList?: LibraryGoods[]
} = {}

/** For the page that has been opened. One that is opened later by its address finds nothing. */
export function receive<Key extends keyof typeof handover>(key: Key): (typeof handover)[Key] {
  const given = handover[key]
  delete handover[key]
  return given
}

/** Saves a part of the goods and returns to them. */
export function handBack<Value>(part: Part<Value> | undefined, value: Value): void {
  if (!part) return toast('页面已刷新，请返回商品页重新打开')
  part.save(value)
  toast('添加成功')
  back()
}
