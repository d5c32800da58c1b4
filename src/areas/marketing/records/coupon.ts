import { is, isOn } from '@/common/codes'
import type { Code, Switch } from '@/common/codes'
import { dayOfTime } from '@/common/dates'
import { joinWithCommas } from '@/common/texts'

/** What a coupon has no use for is null. */
type CouponNumber = Code | null

/** A coupon as its shop has issued it. Amounts are in yuan. */
export interface IssuedCoupon {
  id: string
  name: string
  /** The shop that has issued it. */
  belongId?: string
  /** 0 if it is void. */
  enabled?: Switch
  /** How many can still be had. */
  allStock: CouponNumber
  type: Code
  /** With 2 the amount lies between a lower and an upper one. */
  reduceAmountFlag: Code
  reduceAmount: CouponNumber
  reduceAmountDown: CouponNumber
  reduceAmountUp: CouponNumber
  /** What is left to pay, in tenths. */
  discount: CouponNumber
  freightReduceAmount: CouponNumber
  /** The goods that it is exchanged for, and where that can be. */
  coinCertificateSpuId: string | null
  coinCertificateSpuName?: string | null
  onLineFlag: Switch
  offlineFlag: Switch
  /** What an order must come to. */
  premiseAmount: CouponNumber
  /** 1 for all goods of the shop, 2 for some. */
  suitType: Code
  spuIds?: string[] | null
  /** 1 ends some days after a customer has got it, 2 on a day for all. */
  expireType: Code
  validDays: CouponNumber
  /** "YYYY-MM-DD 00:00:00" */
  validBeginTime: string | null
  validEndTime: string | null
  publishChannelReceive: Switch
  publishChannelActivity: Switch
  publishChannelAdmin: Switch
  publishChannelDown: Switch
  /** 1 may be passed on, 2 shared with anybody, 3 neither. */
  shareConfig: Code
  /** 1 if each customer can have so many. */
  receiveLimitFlag: Code
  receiveLimitCount: CouponNumber
  onLineUse: Switch
  offlineUse: Switch
  receivedCount?: CouponNumber
  usedCount?: CouponNumber
}

export const couponTypes = [
  { id: 1, name: '现金券' },
  { id: 2, name: '折扣券' },
  { id: 3, name: '兑换券' },
  { id: 4, name: '运费券' },
] as const

/** How customers get coupons. */
export const couponChannels = {
  publishChannelReceive: '商城发放',
  publishChannelActivity: '活动发放',
  publishChannelAdmin: '指定后台发放',
  publishChannelDown: '员工线下发放',
} as const

/** Where customers can use a coupon. */
export const couponUses = { onLineUse: '线上商城可用', offlineUse: '线下到店核销' } as const

export const couponTypeText = ({ type }: IssuedCoupon): string =>
  couponTypes.find(({ id }) => is(type, id))?.name ?? '预留'

/** What the customer gains by it. */
export function couponValueText(coupon: Partial<IssuedCoupon>): string {
  const { type, reduceAmountFlag, reduceAmount, reduceAmountDown, reduceAmountUp, discount } = coupon
  const worth = {
    1: is(reduceAmountFlag, 2) ? [reduceAmountDown, reduceAmountUp].join('~') : reduceAmount,
    2: `${discount ?? ''}折`,
    3: coupon.coinCertificateSpuName,
    4: coupon.freightReduceAmount,
  }[Number(type)]
  return String(worth ?? '')
}

/** The same with what an order must come to: "满200减12". */
export function couponTermsText(coupon: Partial<IssuedCoupon>): string {
  const [worth, from] = [couponValueText(coupon), `满${coupon.premiseAmount || 0}`]
  const terms = {
    1: `${from}减${worth}`,
    2: `${from}打${worth}`,
    3: `换${worth}`,
    4: `${from}减运费${worth}`,
  }[Number(coupon.type)]
  return (worth && terms) || ''
}

/** A coupon in a question. */
export const describeCoupon = (coupon: IssuedCoupon): string =>
  joinWithCommas(`“${coupon.name}”`, couponTermsText(coupon))

export const couponScopeText = ({ suitType }: IssuedCoupon): string =>
  is(suitType, 1) ? '店铺全部商品可用' : is(suitType, 2) ? '店铺指定商品可用' : ''

export const couponValidityText = ({
  expireType,
  validDays,
  validBeginTime,
  validEndTime,
}: IssuedCoupon): string =>
  is(expireType, 2)
    ? `时间范围:${dayOfTime(validBeginTime)} - ${dayOfTime(validEndTime)}`
    : `领券后${validDays ?? ''}天失效`

export const couponChannelsText = (coupon: IssuedCoupon): string =>
  Object.entries(couponChannels)
    .filter(([channel]) => isOn(coupon[channel as keyof typeof couponChannels]))
    .map(([, name]) => name)
    .join(' ')
