import { isDiscountOnAllGoods } from '@/areas/counter/records/rights'
import type { CardOrLevelRight, RightGroup, RisType } from '@/areas/counter/records/rights'
import { is } from '@/common/codes'
import type { Code } from '@/common/codes'

/** A rank that members of a shop can have, and what it brings them. */
export interface MemberLevel {
  id: string
  shopId?: string
  name: string
  /** A larger one is a higher level. */
  weights?: Code | null
  /** Whoever has paid so much onto cards, or spent so much, rises to it; null where that way is closed. */
  rechargeAmount?: Code | null
  consumeAmount?: Code | null
  /** 3 by recharges, 4 by spending, 5 by either. */
  upgradeType?: Code | null
  /** -1 is for good. */
  period?: Code
  /** The members who have it now. */
  num?: Code | null
  ris?: RightGroup[] | null
}

/** With the rise to the level, every month, always. */
export type GiveType = 1 | 2 | 3

/** What a level brings of one kind on one occasion; nothing if it doesn't say. */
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
  return isDiscountOnAllGoods(rights) ? `全店 ${lowest}折 ` : `部分商品 ${lowest} 折起`
}
