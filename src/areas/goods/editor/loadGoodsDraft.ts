import { isForbidden, unwrap } from '@/api/reply'
import { is } from '@/common/codes'
import { reduceArr } from '@/common/lists'
import { rejectEmptyAfterData } from '@/components/forms/rejectEmptyAfterData'
import { getGoodsspuspec, getObj } from '../api/goods'
import { getGoodsspecvalue } from '../api/specs'
import { toGoodsDraft } from '../records/goodsDraft'
import type { GoodsDraft } from '../records/goodsDraft'
import type { SelectableSpecValue, SpecRow } from '../records/goodsSpec'
import { hasSpecs } from '../records/goodsSpu'
import type { GoodsSpec } from '../records/goodsSpu'

const loadGoodsSpecs = rejectEmptyAfterData((id: string) => unwrap(getGoodsspuspec(id)))

/** Loads stored goods as a draft for the editor. */
export async function loadGoodsDraft(id: string): Promise<GoodsDraft | null> {
  const goods = await unwrap(getObj(id))
  if (!goods) return null
  const specs = hasSpecs(goods) ? await loadGoodsSpecs(id) : []
  return toGoodsDraft(goods, await Promise.all((specs ?? []).map(loadSpecRow)))
}

/**
 * Loads the values of a spec. Returns an empty list if the user isn't allowed to read the spec, so that the user can still edit
 * the goods.
 */
async function loadSpecValues(specId: string) {
  try {
    return (await unwrap(getGoodsspecvalue(specId))) ?? []
  } catch (failure) {
    if (isForbidden(failure)) return []
    throw failure
  }
}

/**
 * Loads all values of a spec and marks the values that the goods use. Includes used values that the shop has deleted from the
 * spec.
 */
async function loadSpecRow({ leaf, ...spec }: GoodsSpec): Promise<SpecRow> {
  const sold = (leaf ?? []).map(({ id, value }): SelectableSpecValue => ({ id, name: value }))
  const values = await loadSpecValues(spec.id)
  const isSold = ({ id }: SelectableSpecValue) => sold.some((one) => is(one.id, id))
  return {
    ...spec,
    leaf: reduceArr([...values, ...sold]).map((value) => ({ ...value, checked: isSold(value) })),
  }
}
