import { refuse } from '../../framework/refusal.ts'
import type { Store } from '../../store.ts'
import type { GrantedRight } from './cards.samples.ts'

/** Benefits of a card or member level (e.g. discounts) as the app sends them, with some numbers as text and without names. */
export interface SentGroup {
  id?: string
  risType: unknown
  giveType?: unknown
  rights?: GrantedRight[]
}

export const isMoney = (value: unknown): boolean => /^\d{1,8}(\.\d{1,2})?$/.test(String(value))
export const isPositiveCount = (value: unknown): boolean => /^[1-9]\d{0,8}$/.test(String(value))

function checkRight({ coupons, goods }: Store, risType: number, right: GrantedRight): GrantedRight {
  const { rightId, num, discount } = right
  if (risType === 2) return isMoney(num || 0) ? right : refuse('请输入正确的赠送积分')
  if (risType === 4 && !(Number(discount) > 0)) refuse('请输入正确的折扣')
  if (risType === 4 && Number(rightId) === -1)
    return Number(discount) <= 10 ? { ...right, rightName: '全部商品' } : refuse('折扣不能大于10')
  if (risType !== 4 && !isPositiveCount(num)) refuse('请输入正确的赠送数量')
  const offered: { id: string; name: string }[] = risType === 1 ? coupons.rows : goods.rows
  const { name } = offered.find(({ id }) => id === rightId) ?? refuse('所选权益已不存在')
  return { ...right, rightName: name }
}

/** Validates a group of benefits and converts the group to its stored form. */
export function toStoredRightGroup(store: Store, { id, risType, giveType, rights = [] }: SentGroup) {
  const type = Number(risType)
  const definition = store.cardBenefitTypes.find((right) => right.id === id && right.type === type)
  return {
    id: (definition ?? refuse('权益类型不存在')).id,
    risType: type,
    giveType: Number(giveType),
    rights: rights.map((right) => checkRight(store, type, right)),
  }
}
