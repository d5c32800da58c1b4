/*
 * Compares the sent fields of a shop with the stored ones and refuses the request at the first
 * changed field that breaks a rule.
 */
import type { Fields, Row } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'

type Known = Record<string, [name: string, values: readonly unknown[]]>

const idsIn = (rows: readonly Row[]) => rows.map(({ id }) => id)

/** Refuses invalid changes of a shop. Only changed fields are checked, because stored values can be older than the rules. */
export function refuseInvalidShopChanges(
  sent: Fields,
  stored: Fields,
  levels: readonly Row[],
  categories: readonly Row[],
): void {
  const known: Known = {
    type: ['店铺类型', [1, 2]],
    levelId: ['店铺等级', idsIn(levels)],
    majorId: ['主营类目', idsIn(categories)],
    settlementInterval: ['结算周期', [1, 2, 3, 4, 5, 6, 7]],
    settlementWay: ['结算方式', [1, 2]],
    bankCardType: ['持卡类型', ['1', '2', '3']],
  }
  // The comparison is strict, so '1' counts as a change from 1. The check of `type` then refuses
  // it, as its list holds numbers.
  const changed = Object.keys(sent).filter((field) => sent[field] !== stored[field])
  for (const field of changed) {
    // Fields without an entry in `known` leave `values` undefined and skip the list check.
    const [name, values] = known[field] ?? []
    if (values && !values.includes(sent[field])) refuse(`${name}不存在`)
    if (field === 'name' && !String(sent.name ?? '').trim()) refuse('店铺名称不能为空')
    // Applies to each field whose name ends in "phone", in any case. An empty or null value
    // passes, otherwise 7 to 13 digits or hyphens are needed.
    if (/phone$/i.test(field) && !/^([\d-]{7,13})?$/.test(String(sent[field] ?? '')))
      refuse('请输入正确的联系电话')
  }
}
