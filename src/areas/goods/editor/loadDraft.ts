import type { ReplyEnvelope } from '@/api/reply'
import { getGoodsspuspec, getObj } from '../api/goods'
import { getGoodsspecvalue } from '../api/specs'
import { draftOf } from '../records/goodsDraft'
import type { GoodsDraft } from '../records/goodsDraft'
import { hasSpecs } from '../records/goodsSpu'
import type { GoodsSpec } from '../records/goodsSpu'
import type { SpecRow } from '../handover'

/** Stored goods for the editor, or the reply that has refused a part of them. */
export async function loadDraft(id: string): Promise<ReplyEnvelope<GoodsDraft | null>> {
  const reply = await getObj(id)
  const goods = reply.data
  if (reply.code !== 0 || !goods) return { ...reply, data: null }
  if (!hasSpecs(goods)) return { ...reply, data: draftOf(goods, []) }

  const tree = await getGoodsspuspec(id)
  if (tree.code !== 0) return { ...tree, data: null }
  const specs = tree.data ?? []
  const values = await Promise.all(specs.map((spec) => getGoodsspecvalue(spec.id)))
  const refused = values.find(({ code }) => code !== 0)
  if (refused) return { ...refused, data: null }
  return {
    ...reply,
    data: draftOf(
      goods,
      specs.map((spec, at) => withAllValues(spec, values[at]!.data ?? [])),
    ),
  }
}

/** Of a spec the goods name only the values that they are sold in. */
const withAllValues = (spec: GoodsSpec, values: { id: string; name: string }[]): SpecRow => ({
  ...spec,
  leaf: values.map((value) => ({ ...value, checked: spec.leaf.some(({ id }) => id === value.id) })),
})
