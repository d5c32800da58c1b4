import { isOnlyDiscountOnAllGoods } from '@/areas/counter/records/rights'
import type { CardOrLevelRight, RightGroup, RisType } from '@/areas/counter/records/rights'
import { is } from '@/common/codes'
import type { Code } from '@/common/codes'

/** A level that members of a shop can reach, with its benefits. */
export interface MemberLevel {
  id: string
  shopId?: string
  name: string
  /** Rank of the level. A higher number means a higher level. */
  weights?: Code | null
  /** Amount in yuan that a customer has to recharge to reach the level. Null if recharging doesn't count. */
  rechargeAmount?: Code | null
  consumeAmount?: Code | null
  /** How customers reach the level. 3: by recharging, 4: by spending, 5: by either. */
  upgradeType?: Code | null
  /** How long the level is valid. -1: forever. */
  period?: Code
  /** Number of members who have the level now. */
  num?: Code | null
  ris?: RightGroup[] | null
}

/** When members receive a benefit. 1: when they reach the level, 2: every month, 3: permanently. */
export type GiveType = 1 | 2 | 3

/**
 * Returns a level's benefits of one kind, e.g. the coupons that members receive every month. Returns undefined if the level has
 * no such group of benefits.
 */
export function findLevelRights(
  { ris }: Pick<MemberLevel, 'ris'>,
  giveType: GiveType,
  risType: RisType,
): CardOrLevelRight[] | undefined {
  const group = ris?.filter((one) => is(one.giveType, giveType) && is(one.risType, risType)).at(-1)
  return group && (group.rights ?? [])
}

export function discountSummary(level: Pick<MemberLevel, 'ris'>): string {
  const rights = findLevelRights(level, 3, 4) ?? []
  const lowest = Math.min(10, ...rights.map(({ discount }) => Number(discount) || 10))
  if (lowest === 10) return '无折扣'
  return isOnlyDiscountOnAllGoods(rights) ? `全店 ${lowest}折 ` : `部分商品 ${lowest} 折起`
}
