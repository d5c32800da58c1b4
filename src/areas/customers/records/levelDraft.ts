import type { RightsDefinition } from '@/areas/counter/api/cardProducts'
import {
  areDiscountsValidOrEmpty,
  discountFields,
  toDiscountsPayload,
  toDiscountsDraft,
} from '@/areas/counter/records/discountsDraft'
import type { DiscountsDraft } from '@/areas/counter/records/discountsDraft'
import { isCountValidOrEmpty, withoutRightName, nonZeroOrDefault } from '@/areas/counter/records/rights'
import type { CardOrLevelRight, RightGroup, RisType } from '@/areas/counter/records/rights'
import { validateAmount, isPositiveMoney, isWholeNumber } from '@/common/amounts'
import { is } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import type { MergeRules } from '@/common/merge'
import { findLevelRights } from './memberLevel'
import type { GiveType, MemberLevel } from './memberLevel'

/** What a level brings on one occasion. */
export interface LevelGifts {
  coupons: CardOrLevelRight[]
  points: CardOrLevelRight
}

/** A level as the editor has it. */
export interface LevelDraft extends Pick<
  MemberLevel,
  'shopId' | 'name' | 'weights' | 'rechargeAmount' | 'consumeAmount'
> {
  id?: string
  /** The ways to rise to it. An amount waits while its way is closed. */
  byRecharge: boolean
  byConsume: boolean
  onRise: LevelGifts
  isMonthly: 0 | 1
  monthly: LevelGifts
  discounts: DiscountsDraft
  /** Rights that the form has no place for. */
  others: RightGroup[]
}

/** How the user's changes go into what a colleague has changed meanwhile. */
export const levelRules: MergeRules = {
  together: [
    ['byRecharge', 'rechargeAmount'],
    ['byConsume', 'consumeAmount'],
    ['isMonthly', 'monthly'],
    discountFields,
  ],
}

const noDiscount: CardOrLevelRight = { rightId: -1, num: null, discount: '' }

/** The groups that a level is stored with, in their order. */
const groups: readonly (readonly [GiveType, RisType])[] = [
  [1, 1],
  [1, 2],
  [2, 1],
  [2, 2],
  [3, 4],
]

/** A stored level for the form, or a new one. */
export function toLevelDraft(level: Partial<MemberLevel> = {}): LevelDraft {
  const { id, shopId, name = '', weights = '', rechargeAmount = '', consumeAmount = '', ris } = level
  const gifts = (giveType: GiveType): LevelGifts => {
    const points = findLevelRights(level, giveType, 2)?.[0]
    // A digit typed beside a zero would make it ten times as many.
    return {
      coupons: [...(findLevelRights(level, giveType, 1) ?? [])],
      points: { ...points, num: nonZeroOrDefault(points?.num, '') },
    }
  }
  const isKnown = ({ giveType, risType }: RightGroup) =>
    groups.some(([give, type]) => is(giveType, give) && is(risType, type))
  return {
    id,
    shopId,
    name,
    weights,
    rechargeAmount,
    consumeAmount,
    byRecharge: Boolean(Number(rechargeAmount)),
    byConsume: Boolean(Number(consumeAmount)),
    onRise: gifts(1),
    isMonthly: findLevelRights(level, 2, 1)?.length || findLevelRights(level, 2, 2)?.length ? 1 : 0,
    monthly: gifts(2),
    discounts: toDiscountsDraft(findLevelRights(level, 3, 4) ?? [noDiscount]),
    others: (ris ?? []).filter((group) => !isKnown(group)),
  }
}

/** What keeps a level from being saved, in the order in which the user is told. */
export const validateLevel = (level: LevelDraft): FieldErrors => ({
  name: !level.name?.trim() && '请输入等级名称',
  weights: !isWholeNumber(level.weights) && '请输入等级权重',
  rechargeAmount: level.byRecharge && validateAmount(level.rechargeAmount, '请输入充值金额', isPositiveMoney),
  consumeAmount: level.byConsume && validateAmount(level.consumeAmount, '请输入消费金额', isPositiveMoney),
  onRise: !isCountValidOrEmpty(level.onRise.points) && '请输入赠送积分',
  monthly: level.isMonthly === 1 && !isCountValidOrEmpty(level.monthly.points) && '请输入赠送积分',
  discounts: !areDiscountsValidOrEmpty(level.discounts) && '请输入正确的折扣',
})

const toCouponRight = (right: CardOrLevelRight) =>
  withoutRightName({
    ...right,
    rightId: right.rightId ?? '',
    num: nonZeroOrDefault(right.num, 1),
    discount: null,
  })

const toPointsRight = (right: CardOrLevelRight) =>
  withoutRightName({ ...right, num: nonZeroOrDefault(right.num, 0) })

const upgradeTypeOf = ({ byRecharge, byConsume }: LevelDraft) =>
  byConsume ? (byRecharge ? 5 : 4) : byRecharge ? 3 : null

/** The kinds of rights that every level is stored with. */
export const rightTypes = groups.map(([, risType]) => risType)

/** The level as the back end stores it. */
export function toLevelPayload(
  draft: LevelDraft,
  definitions: readonly RightsDefinition[],
): Omit<MemberLevel, 'id'> & { id?: string } {
  const { id, shopId, name, weights, onRise, isMonthly, monthly, discounts, others } = draft
  const rights = [
    onRise.coupons.map(toCouponRight),
    [toPointsRight(onRise.points)],
    isMonthly ? monthly.coupons.map(toCouponRight) : [],
    isMonthly ? [toPointsRight(monthly.points)] : [],
    toDiscountsPayload(discounts),
  ]
  return {
    id,
    shopId,
    name,
    weights,
    rechargeAmount: draft.byRecharge ? draft.rechargeAmount : null,
    consumeAmount: draft.byConsume ? draft.consumeAmount : null,
    period: -1,
    upgradeType: upgradeTypeOf(draft),
    ris: [
      ...groups.map(([giveType, risType], at) => ({
        id: definitions.find(({ type }) => is(type, risType))!.id,
        giveType,
        risType,
        rights: rights[at]!,
      })),
      ...others.map((group) => ({ ...group, rights: group.rights?.map(withoutRightName) })),
    ],
  }
}
