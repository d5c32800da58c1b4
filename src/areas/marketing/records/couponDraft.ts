import { is, isEmpty } from '@/common/codes'
import type { Switch } from '@/common/codes'
import type { IssuedCoupon } from './coupon'

export interface NamedGoods {
  id: string
  name: string
}

/** A coupon as the editor has it; new ones have no id yet. */
export interface CouponDraft extends Omit<IssuedCoupon, 'id' | 'spuIds'> {
  id?: string
  /** Those that it is for. */
  goods: NamedGoods[]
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

/** A stored coupon for the form. Goods that the back end does not name keep their ids. */
export const draftOf = ({ spuIds, ...coupon }: IssuedCoupon, goods?: readonly NamedGoods[]): CouponDraft => ({
  ...coupon,
  goods: goods?.map(({ id, name }) => ({ id, name })) ?? (spuIds ?? []).map((id) => ({ id, name: id })),
})

/** Another type. What an exchange coupon is for is chosen anew. */
export function changeType(coupon: CouponDraft, type: number): void {
  if (is(coupon.type, type)) return
  coupon.type = type
  if (type === 3) Object.assign(coupon, { coinCertificateSpuId: '', coinCertificateSpuName: '' })
}

/** Why a coupon can't be for these goods; empty when it can. */
export function refusalOf({ type }: CouponDraft, goods: readonly NamedGoods[]): string {
  if (!goods.length) return '至少选择一个商品'
  return is(type, 3) && goods.length > 1 ? '只能选择一个商品' : ''
}

/** Takes goods over for a coupon that can be for them. */
export function takeGoods(coupon: CouponDraft, goods: readonly NamedGoods[]): void {
  coupon.goods = goods.map(({ id, name }) => ({ id, name }))
  const [first] = coupon.goods
  if (first && is(coupon.type, 3))
    Object.assign(coupon, { coinCertificateSpuId: first.id, coinCertificateSpuName: first.name })
}

/** The boxes of the form. */
const flags = [
  'onLineFlag',
  'offlineFlag',
  'publishChannelReceive',
  'publishChannelActivity',
  'publishChannelAdmin',
  'publishChannelDown',
  'onLineUse',
  'offlineUse',
] as const

export type CouponFlag = (typeof flags)[number]

/** These are stored as numbers, other amounts as they were typed. */
const numbers = [...flags, 'reduceAmountDown', 'reduceAmountUp', 'discount', 'receiveLimitCount'] as const

/** Nothing is 0. What is no number is for the back end to refuse. */
const numberOf = (value: Switch) => {
  const number = Number(isEmpty(value) ? 0 : value)
  return Number.isNaN(number) ? value : number
}

/** The coupon as the back end stores it. */
export const couponToSave = ({ goods, ...coupon }: CouponDraft) => ({
  ...coupon,
  ...Object.fromEntries(numbers.map((field) => [field, numberOf(coupon[field])])),
  coinCertificateSpuName: coupon.coinCertificateSpuName ?? '',
  spuIds: goods.map(({ id }) => id),
  enabled: 1,
  tcostApportion: 0,
  scostApportion: 100,
})

export type CouponToSave = ReturnType<typeof couponToSave>
