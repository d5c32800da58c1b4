import { isPositiveMoney, isAtMost } from '@/common/amounts'
import { is, isOn } from '@/common/codes'
import type { Code, Switch } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import type { RegionCodes } from '@/common/regions'

/** From `condition` on, yuan or items, `value` goes off or is what is paid, in tenths. Both as typed. */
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

/** What all kinds of promotions are made of. */
interface PromotionTerms {
  /** 1 full reduction, 2 full discount, 3 second item at half price, 4 buy one, get one. */
  type: Code
  name: string
  /** "YYYY-MM-DD HH:mm:ss" */
  beginTime: string
  endTime: string
  /** 0 for dishes, 1 for goods of the mall. */
  spuType: Code
  /** What a tier begins with: 1 an amount, 2 a number of items. */
  condition?: Code
  /** 1 applies its only tier again and again, 2 the highest that is reached. */
  costType?: Code
  rules?: PromotionTier[] | null
  area?: readonly RegionCodes[] | null
  /** Those in which it runs: the one that has made it. */
  shopIds?: readonly string[] | null
  /** Whether it goes together with activities for single goods, and with coupons. */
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

/** From when to when it runs. */
export const promotionPeriodText = (
  { beginTime, endTime }: Partial<Pick<Promotion, 'beginTime' | 'endTime'>>,
  precision: 'day' | 'minute' = 'minute',
): string =>
  [beginTime, endTime].map((time) => time?.slice(0, precision === 'day' ? 10 : 16) ?? '').join(' ~ ')

/** An activity as its editor has it. */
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

/** A stored activity for the editor, or a new one of this type. */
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

/** Promotions on one kind of goods alone have no tiers. */
const hasTiers = ({ type }: Pick<PromotionTerms, 'type'>) => is(type, 1, 2)

/** A day that was chosen without a time begins, or ends, at midnight. */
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
  // Eighty-eight percent are 8.8, not 0.88.
  if (is(type, 2))
    return (
      (rules.some(({ value }) => Number(value) >= 10) && '折扣必须小于10') ||
      (rules.some(({ value }) => Number(value) < 1) && '折扣不能小于1')
    )
  const isTooMuch = ({ condition, value }: PromotionTier) => is(counted, 1) && !isAtMost(value, condition)
  return rules.some(isTooMuch) && '减免金额不能大于满减条件'
}

/** Why an activity can't be saved, by field. */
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

/** Why a promotion looks like a slip: of its tiers the highest that is reached counts, and one of them brings no more. */
export function promotionDoubt({ type, costType, rules }: PromotionDraft): string | false {
  if (!hasTiers({ type }) || !is(costType, 2)) return false
  const worth = ({ value }: PromotionTier) => (is(type, 1) ? Number(value) : -Number(value))
  const tiers = [...rules].sort((one, other) => Number(one.condition) - Number(other.condition))
  const isBetterThanPreviousTier = (tier: PromotionTier, at: number) =>
    !at || worth(tier) > worth(tiers[at - 1]!)
  return !tiers.every(isBetterThanPreviousTier) && '较高一档的优惠不比低一档多'
}

/** What a tier begins with, and whether it applies again and again. */
export const conditionNames = ['按金额', '按件数'] as const
export const costTypeNames = ['重复满减', '阶梯满减'] as const

/** What stands around the two numbers of a tier. */
export const tierTextParts = ({
  type,
  condition,
}: Pick<PromotionTerms, 'type' | 'condition'>): { verb: string; valueUnit: string; unit: string } => ({
  unit: is(condition, 2) ? '件' : '元',
  ...(is(type, 1) ? { verb: '减', valueUnit: '元' } : { verb: '打', valueUnit: '折' }),
})

/** Each tier in words: 满100元，减10元 */
export function tierTexts(activity: Pick<PromotionTerms, 'type' | 'condition' | 'rules'>): string[] {
  const { unit, verb, valueUnit } = tierTextParts(activity)
  return (activity.rules ?? []).map(
    ({ condition, value }) => `满${condition}${unit}，${verb}${value}${valueUnit}`,
  )
}
