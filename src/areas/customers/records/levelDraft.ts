import type { RightsDefinition } from '@/areas/counter/api/cardProducts'
import {
  areDiscountsValidOrEmpty,
  discountFields,
  toDiscountsPayload,
  toDiscountsDraft,
} from '@/areas/counter/records/discountsDraft'
import type { DiscountsDraft } from '@/areas/counter/records/discountsDraft'
import {
  discountErrorText,
  isCountValidOrEmpty,
  withoutRightName,
  nonZeroOrDefault,
} from '@/areas/counter/records/rights'
import type { CardOrLevelRight, RightGroup, RisType } from '@/areas/counter/records/rights'
import { validateAmount, isPositiveMoney, isWholeNumber } from '@/common/amounts'
import { is } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import type { MergeRules } from '@/common/merge'
import { findLevelRights } from './memberLevel'
import type { GiveType, MemberLevel } from './memberLevel'

/** Gifts that members receive on one occasion, e.g. every month. */
export interface LevelGifts {
  coupons: CardOrLevelRight[]
  points: CardOrLevelRight
}

export interface LevelDraft extends Pick<
  MemberLevel,
  'shopId' | 'name' | 'weights' | 'rechargeAmount' | 'consumeAmount'
> {
  id?: string
  /**
   * Whether customers reach the level by recharging their cards. If the user turns this condition off, the form keeps the entered
   * amount.
   */
  byRecharge: boolean
  byConsume: boolean
  onRise: LevelGifts
  isMonthly: 0 | 1
  monthly: LevelGifts
  discounts: DiscountsDraft
  /** Benefits that the form doesn't show. They are kept when the level is saved. */
  others: RightGroup[]
}

/** Rules for merging the user's changes with changes that a colleague has saved in the meantime. */
export const levelRules: MergeRules = {
  together: [
    ['byRecharge', 'rechargeAmount'],
    ['byConsume', 'consumeAmount'],
    ['isMonthly', 'monthly'],
    discountFields,
  ],
  related: [['rechargeAmount', 'consumeAmount', 'discounts']],
}

const noDiscount: CardOrLevelRight = { rightId: -1, num: null, discount: '' }

/**
 * Groups of benefits that the back end expects in each member level, in this order. Each entry is [when members receive the
 * benefit, kind of benefit].
 */
const groups: readonly (readonly [GiveType, RisType])[] = [
  [1, 1],
  [1, 2],
  [2, 1],
  [2, 2],
  [3, 4],
]

/** Converts a stored member level to a draft, or creates the draft of a new level. */
export function toLevelDraft(level: Partial<MemberLevel> = {}): LevelDraft {
  const { id, shopId, name = '', weights = '', rechargeAmount = '', consumeAmount = '', ris } = level
  const gifts = (giveType: GiveType): LevelGifts => {
    const points = findLevelRights(level, giveType, 2)?.[0]
    // Zero points are shown as an empty field. Otherwise, typing a 5 next to the 0 would result in 50.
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

/** Returns the errors in the order of the form. `before` is the member level as it was when the form opened. */
export const validateLevel = (level: LevelDraft, before?: LevelDraft): FieldErrors => ({
  name: !level.name?.trim() && '请输入等级名称',
  weights: !isWholeNumber(level.weights) && '请输入等级权重',
  rechargeAmount: level.byRecharge && validateAmount(level.rechargeAmount, '请输入充值金额', isPositiveMoney),
  consumeAmount: level.byConsume && validateAmount(level.consumeAmount, '请输入消费金额', isPositiveMoney),
  onRise: !isCountValidOrEmpty(level.onRise.points) && '请输入赠送积分',
  monthly: level.isMonthly === 1 && !isCountValidOrEmpty(level.monthly.points) && '请输入赠送积分',
  discounts: !areDiscountsValidOrEmpty(level.discounts, before?.discounts) && discountErrorText,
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

/** The kinds of benefits that every stored member level contains. */
export const rightTypes = groups.map(([, risType]) => risType)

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
