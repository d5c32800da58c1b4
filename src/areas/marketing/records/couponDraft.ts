import {
  validateAmount,
  isPositiveMoney,
  isAtMost,
  isPositiveWholeNumber,
  isMoneyOrEmpty,
  isWholeNumber,
} from '@/common/amounts'
import { is, isEmpty, isOn } from '@/common/codes'
import type { Switch } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import type { MergeRules } from '@/common/merge'
import { couponChannels, couponUses } from './coupon'
import type { IssuedCoupon } from './coupon'

export interface NamedGoods {
  id: string
  name: string
}

/** Data of the coupon editor. A new coupon has no id yet. */
export interface CouponDraft extends Omit<IssuedCoupon, 'id' | 'spuIds'> {
  id?: string
  /** Goods for which the coupon is valid. */
  goods: NamedGoods[]
}

/** Fields that determine the value of a coupon. */
const valueFields = [
  ...['type', 'reduceAmountFlag', 'reduceAmount', 'reduceAmountDown', 'reduceAmountUp', 'discount'],
  ...['freightReduceAmount', 'coinCertificateSpuId', 'coinCertificateSpuName', 'premiseAmount'],
]

/** Rules for merging the user's changes with changes that a colleague has saved in the meantime. */
export const couponMergeRules: MergeRules = {
  together: [
    valueFields,
    ['expireType', 'validDays', 'validBeginTime', 'validEndTime'],
    ['receiveLimitFlag', 'receiveLimitCount'],
  ],
  related: [[...valueFields, 'suitType', 'goods']],
}

export const newCoupon = (): CouponDraft => ({
  name: '',
  allStock: '',
  type: 1,
  reduceAmountFlag: 1,
  reduceAmount: '',
  reduceAmountDown: '',
  reduceAmountUp: '',
  discount: '',
  coinCertificateSpuId: '',
  onLineFlag: 0,
  offlineFlag: 0,
  freightReduceAmount: '',
  premiseAmount: '',
  suitType: 1,
  goods: [],
  expireType: 1,
  validDays: '',
  validBeginTime: '',
  validEndTime: '',
  publishChannelReceive: 0,
  publishChannelActivity: 0,
  publishChannelAdmin: 0,
  publishChannelDown: 0,
  shareConfig: 1,
  receiveLimitFlag: 0,
  receiveLimitCount: '',
  onLineUse: 0,
  offlineUse: 0,
})

/** Converts a stored coupon to a draft. If the names of the goods are unknown, their ids are used as names. */
export const toCouponDraft = (
  { spuIds, ...coupon }: IssuedCoupon,
  goods?: readonly NamedGoods[],
): CouponDraft => ({
  ...coupon,
  goods: goods?.map(({ id, name }) => ({ id, name })) ?? (spuIds ?? []).map((id) => ({ id, name: id })),
})

/** Changes the type of a coupon. If the coupon becomes a voucher (type 3), the user has to choose its goods again. */
export function setCouponType(coupon: CouponDraft, type: number): void {
  if (is(coupon.type, type)) return
  coupon.type = type
  if (type === 3) Object.assign(coupon, { coinCertificateSpuId: '', coinCertificateSpuName: '' })
}

/** Returns an error text if the coupon can't be valid for the given goods, otherwise an empty text. */
export function couponGoodsProblem({ type }: CouponDraft, goods: readonly NamedGoods[]): string {
  if (!goods.length) return '至少选择一个商品'
  return is(type, 3) && goods.length > 1 ? '只能选择一个商品' : ''
}

/** Sets the goods for which the coupon is valid. Customers can exchange a voucher (type 3) for the first of these goods. */
export function setCouponGoods(coupon: CouponDraft, goods: readonly NamedGoods[]): void {
  coupon.goods = goods.map(({ id, name }) => ({ id, name }))
  const [first] = coupon.goods
  if (first && is(coupon.type, 3))
    Object.assign(coupon, { coinCertificateSpuId: first.id, coinCertificateSpuName: first.name })
}

/** Whether the discount is between 1 and 9.9 with at most one decimal. "8.80" is also valid, because the second decimal is 0. */
const isValidDiscount = (value: unknown) =>
  isMoneyOrEmpty(value) &&
  Number(value) >= 1 &&
  Number(value) < 10 &&
  Number(value) === Number(Number(value).toFixed(1))

/** Returns the errors in the value of the coupon. The type of the coupon decides which fields are checked. */
function validateCouponValue(coupon: CouponDraft, before?: CouponDraft) {
  const { type, reduceAmount, reduceAmountDown, reduceAmountUp, discount } = coupon
  /** The stored coupon, if it was a voucher (type 3) before the user changed it. */
  const exchanged = is(before?.type, 3) ? before : undefined
  const isRandom = is(coupon.reduceAmountFlag, 2)
  const isRange =
    [reduceAmountDown, reduceAmountUp].every(isPositiveMoney) && !isAtMost(reduceAmountUp, reduceAmountDown)
  return {
    reduceAmount: is(type, 1) && !(isRandom ? isRange : isPositiveMoney(reduceAmount)) && '请输入减免金额',
    discount: is(type, 2) && !isValidDiscount(discount) && '请输入1-9.9的数值,不支持两位小数',
    freightReduceAmount:
      is(type, 4) && validateAmount(coupon.freightReduceAmount, '请输入减免金额', isPositiveMoney),
    coinCertificateSpuId: is(type, 3) && !coupon.coinCertificateSpuId && '请选择一个商品',
    places: is(type, 3) && lacksFlags(coupon, ['onLineFlag', 'offlineFlag'], exchanged) && '请选择使用门槛',
  }
}

/**
 * Whether the user must still select at least one of the options `flags`. Stored coupons without any of these options are
 * accepted.
 */
function lacksFlags(coupon: CouponDraft, flags: readonly CouponFlag[], before?: CouponDraft) {
  const hasAny = (one: CouponDraft) => flags.some((flag) => isOn(one[flag]))
  return !hasAny(coupon) && (!before?.id || hasAny(before))
}

/** Returns the errors by field. `before` is the coupon as it was when the form opened. */
export function validateCoupon(coupon: CouponDraft, before?: CouponDraft): FieldErrors {
  const { name, allStock, type, premiseAmount, suitType, goods } = coupon
  const { expireType, validDays, validBeginTime, validEndTime, receiveLimitFlag, receiveLimitCount } = coupon
  const isFixed = is(expireType, 2)
  return {
    name: !name?.trim() && '请输入优惠券名称',
    // New coupons need a stock above 0. Stored coupons can have the stock 0, because customers may have claimed all of them.
    allStock: !(coupon.id ? isWholeNumber : isPositiveWholeNumber)(allStock) && '请输入发放数量',
    ...validateCouponValue(coupon, before),
    premiseAmount: !is(type, 3) && validateAmount(premiseAmount),
    goods: !is(type, 3) && is(suitType, 2) && !goods.length && '请选择适用商品范围',
    validDays: !isFixed && !isPositiveWholeNumber(validDays) && '请输入有效天数',
    validBeginTime: isFixed && !validBeginTime && '请选择起点时间',
    validEndTime: isFixed && !(validEndTime && validEndTime >= (validBeginTime ?? '')) && '请选择截止时间',
    channels: lacksFlags(coupon, channelFlags, before) && '请选择发放渠道',
    receiveLimitCount:
      is(receiveLimitFlag, 1) && !isPositiveWholeNumber(receiveLimitCount) && '请输入用户的领取上限',
    uses: lacksFlags(coupon, useFlags, before) && '请选择使用限制',
  }
}

/** Returns a warning if the discount is higher than the minimum amount of the order. */
export function couponDoubt({
  type,
  reduceAmountFlag,
  premiseAmount,
  ...coupon
}: CouponDraft): string | false {
  const most = is(reduceAmountFlag, 2) ? coupon.reduceAmountUp : coupon.reduceAmount
  const isOdd = is(type, 1) && Number(premiseAmount) > 0 && !isAtMost(most, premiseAmount)
  return isOdd && `满${premiseAmount}元可减${most}元`
}

const channelFlags = Object.keys(couponChannels) as (keyof typeof couponChannels)[]
const useFlags = Object.keys(couponUses) as (keyof typeof couponUses)[]
/** Fields that are checkboxes in the form. */
const allFlags = ['onLineFlag', 'offlineFlag', ...channelFlags, ...useFlags] as const

export type CouponFlag = (typeof allFlags)[number]

/** Fields that are sent as numbers. Other amounts are sent as the user entered them. */
const numericFields = [
  ...allFlags,
  'reduceAmountDown',
  'reduceAmountUp',
  'discount',
  'receiveLimitCount',
] as const

/** Converts a value to a number. Empty values become 0. Invalid values stay unchanged, so that the back end refuses them. */
const toNumber = (value: Switch) => {
  const number = Number(isEmpty(value) ? 0 : value)
  return Number.isNaN(number) ? value : number
}

/**
 * Returns the fields that differ for vouchers. Vouchers have no minimum amount, but the user may have entered one before selecting
 * this type. They have a single product, but the draft contains two if a colleague has selected another one in the meantime.
 */
const toVoucherFields = ({ coinCertificateSpuId }: Partial<CouponDraft>) => ({
  premiseAmount: '',
  ...(coinCertificateSpuId && { spuIds: [coinCertificateSpuId] }),
})

/** Converts the draft to the record for the back end. */
export const toCouponPayload = ({ goods, ...coupon }: CouponDraft) => ({
  ...coupon,
  ...Object.fromEntries(numericFields.map((field) => [field, toNumber(coupon[field])])),
  coinCertificateSpuName: coupon.coinCertificateSpuName ?? '',
  spuIds: goods.map(({ id }) => id),
  ...(is(coupon.type, 3) && toVoucherFields(coupon)),
  enabled: 1,
  tcostApportion: 0,
  scostApportion: 100,
})

export type CouponPayload = ReturnType<typeof toCouponPayload>
