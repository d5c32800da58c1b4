import { isPositiveMoney, isAtMost } from '@/common/amounts'
import { is, isOn } from '@/common/codes'
import type { Code, Switch } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import type { RegionCodes } from '@/common/regions'

/**
 * A tier of a promotion, e.g. `{ condition: 100, value: 10 }` for 10 yuan off from 100 yuan. In percentage discounts, `value` is
 * the price in tenths, e.g. 8.5 for 15 % off.
 */
export interface PromotionTier {
  condition: Code
  value: Code
}

export interface PromotedGoods {
  id: string
  name: string
  picUrls?: string[] | null
  priceUp?: Code | null
}

interface StoredPromotedGoods extends Omit<PromotedGoods, 'id' | 'name'> {
  spuId: string
  spuName: string
  stock?: Code | null
  saleNum?: Code | null
}

/** Fields that all promotions have. */
interface PromotionTerms {
  /** 1: money off, 2: percentage off, 3: second item at half price, 4: second item free. */
  type: Code
  name: string
  /** Format "YYYY-MM-DD HH:mm:ss". */
  beginTime: string
  endTime: string
  /** 0: dishes, 1: other goods. */
  spuType: Code
  /** What a tier requires. 1: an amount in yuan, 2: a number of items. */
  condition?: Code
  /**
   * 1: there is one tier, which applies repeatedly, e.g. for every 100 yuan. 2: only the highest reached tier applies, and only
   * once.
   */
  costType?: Code
  rules?: PromotionTier[] | null
  area?: readonly RegionCodes[] | null
  /** Ids of the shops in which the promotion runs. A new promotion only runs in the current shop. */
  shopIds?: readonly string[] | null
  /** Whether the promotion can be combined with other offers: activities for single goods (`danping`) and coupons. */
  useRule?: { danping?: Switch; coupon?: Switch } | null
}

export interface Promotion extends PromotionTerms {
  id: string
  status: Code
  createTime?: string
  spuCount?: Code
  marketActivitySpus?: StoredPromotedGoods[] | null
}

export interface PromotionPayload extends PromotionTerms {
  adaptUser: 1
  shopIds: readonly string[]
  spuIds: string[]
}

export const promotionStatusNames = { 1: '进行中', 2: '待生效', 3: '已结束' } as const

export const promotionStatusText = ({ status }: Pick<Promotion, 'status'>): string =>
  (promotionStatusNames as Readonly<Record<string, string>>)[status] ?? '预留'

/** Returns the start and end of a promotion as text. */
export const promotionPeriodText = (
  { beginTime, endTime }: Partial<Pick<Promotion, 'beginTime' | 'endTime'>>,
  precision: 'day' | 'minute' = 'minute',
): string =>
  [beginTime, endTime].map((time) => time?.slice(0, precision === 'day' ? 10 : 16) ?? '').join(' ~ ')

/** Data of the promotion editor. */
export interface PromotionDraft extends Required<
  Omit<PromotionTerms, 'rules' | 'area' | 'shopIds' | 'useRule'>
> {
  id?: string
  status?: Code
  rules: PromotionTier[]
  area: readonly RegionCodes[]
  shopIds: readonly string[]
  useRule: { danping: boolean; coupon: boolean }
  goods: PromotedGoods[]
}

export const newPromotionTier = (): PromotionTier => ({ condition: '', value: '' })

/** Converts a stored promotion to a draft. Given only a type, returns the draft of a new promotion. */
export const toPromotionDraft = (activity: Partial<Promotion> & Pick<Promotion, 'type'>): PromotionDraft => ({
  id: activity.id,
  status: activity.status,
  type: activity.type,
  name: activity.name ?? '',
  beginTime: activity.beginTime ?? '',
  endTime: activity.endTime ?? '',
  spuType: activity.spuType ?? 1,
  condition: activity.condition ?? 1,
  costType: activity.costType ?? 1,
  rules: activity.rules?.length ? activity.rules.map((tier) => ({ ...tier })) : [newPromotionTier()],
  area: activity.area ?? [],
  shopIds: activity.shopIds ?? [],
  useRule: { danping: isOn(activity.useRule?.danping), coupon: isOn(activity.useRule?.coupon) },
  goods: (activity.marketActivitySpus ?? []).map(toPromotedGoods),
})

export const toPromotedGoods = ({
  spuId,
  spuName,
  picUrls,
  priceUp,
}: StoredPromotedGoods): PromotedGoods => ({
  id: spuId,
  name: spuName,
  picUrls,
  priceUp,
})

/** Only promotions with money off (type 1) or a percentage off (type 2) have tiers, e.g. "10 yuan off from 100 yuan". */
const hasTiers = ({ type }: Pick<PromotionTerms, 'type'>) => is(type, 1, 2)

/** Adds the time to a date that the user selected without a time. */
const addMissingTime = (dayOrTime: string, defaultTime: string) =>
  dayOrTime.length === 10 ? `${dayOrTime} ${defaultTime}` : dayOrTime

export function toPromotionPayload(draft: PromotionDraft): PromotionPayload {
  const { type, name, beginTime, endTime, spuType, condition, costType, rules } = draft
  const { goods, area, shopIds, useRule } = draft
  return {
    type,
    name,
    beginTime: addMissingTime(beginTime, '00:00:00'),
    endTime: addMissingTime(endTime, '23:59:59'),
    spuType,
    ...(hasTiers(draft)
      ? { condition, costType, rules: rules.map(({ condition, value }) => ({ condition, value })) }
      : { costType: 2 }),
    spuIds: goods.map(({ id }) => id),
    area,
    adaptUser: 1,
    shopIds,
    useRule,
  }
}

function tiersProblem({ type, condition: counted, rules }: PromotionDraft) {
  if (!rules.every(({ condition, value }) => isPositiveMoney(condition) && isPositiveMoney(value)))
    return '满减规则必须填写大于0的数字'
  // For 12 % off, users must enter 8.8. Some users enter 0.88 by mistake, so values below 1 are refused.
  if (is(type, 2))
    return (
      (rules.some(({ value }) => Number(value) >= 10) && '折扣必须小于10') ||
      (rules.some(({ value }) => Number(value) < 1) && '折扣不能小于1')
    )
  const isTooMuch = ({ condition, value }: PromotionTier) => is(counted, 1) && !isAtMost(value, condition)
  return rules.some(isTooMuch) && '减免金额不能大于满减条件'
}

export function validatePromotion(draft: PromotionDraft): FieldErrors {
  const [begin, end] = [
    addMissingTime(draft.beginTime, '00:00:00'),
    addMissingTime(draft.endTime, '23:59:59'),
  ]
  return {
    name: !draft.name.trim() && '请输入活动名称',
    beginTime: !begin && '请选择活动开始时间',
    endTime: (!end && '请选择活动结束时间') || (end <= begin && '活动结束时间必须晚于开始时间'),
    rules: hasTiers(draft) && tiersProblem(draft),
    goods: !draft.goods.length && '请选择活动商品',
  }
}

/** Returns a warning for each tier that doesn't give a better discount than the tier below it. */
export function promotionDoubts({ type, costType, condition, rules }: PromotionDraft): string[] {
  if (!hasTiers({ type }) || !is(costType, 2)) return []
  const worth = ({ value }: PromotionTier) => (is(type, 1) ? Number(value) : -Number(value))
  const tiers = [...rules].sort((one, other) => Number(one.condition) - Number(other.condition))
  const { unit, verb, valueUnit } = tierTextParts({ type, condition })
  return tiers
    .filter((tier, at) => at > 0 && worth(tier) <= worth(tiers[at - 1]!))
    .map((tier) => `满${tier.condition}${unit}${verb}${tier.value}${valueUnit}，优惠不比低一档多`)
}

/** Names of the options for `condition`: by amount, by number of items. */
export const conditionNames = ['按金额', '按件数'] as const
export const costTypeNames = ['重复满减', '阶梯满减'] as const

/** Returns the words around the two numbers of a discount, e.g. "元", "减" and "元" for "满100元，减10元". */
export const tierTextParts = ({
  type,
  condition,
}: Pick<PromotionTerms, 'type' | 'condition'>): { verb: string; valueUnit: string; unit: string } => ({
  unit: is(condition, 2) ? '件' : '元',
  ...(is(type, 1) ? { verb: '减', valueUnit: '元' } : { verb: '打', valueUnit: '折' }),
})

/** Returns each tier as text, e.g. "满100元，减10元" (10 yuan off from 100 yuan). */
export function tierTexts(activity: Pick<PromotionTerms, 'type' | 'condition' | 'rules'>): string[] {
  const { unit, verb, valueUnit } = tierTextParts(activity)
  return (activity.rules ?? []).map(
    ({ condition, value }) => `满${condition}${unit}，${verb}${value}${valueUnit}`,
  )
}
