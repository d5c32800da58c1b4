import { is, isOn } from '@/common/codes'
import type { Code, Switch } from '@/common/codes'
import { dayOfTime } from '@/common/dates'
import { joinWithCommas } from '@/common/texts'

/** A number or amount. Null if coupons of this type don't need the field. */
type CouponNumber = Code | null

/** A coupon that a shop has issued. Amounts are in yuan. */
export interface IssuedCoupon {
  id: string
  name: string
  /** Id of the shop that issued the coupon. */
  belongId?: string
  /** 0: void, 1: valid. */
  enabled?: Switch
  /** Number of coupons that customers can still claim. */
  allStock: CouponNumber
  type: Code
  /** 1: fixed amount, 2: random amount between `reduceAmountDown` and `reduceAmountUp`. */
  reduceAmountFlag: Code
  reduceAmount: CouponNumber
  reduceAmountDown: CouponNumber
  reduceAmountUp: CouponNumber
  /** Tenths of the price that the customer still pays, e.g. 8.8 for 12 % off. */
  discount: CouponNumber
  freightReduceAmount: CouponNumber
  /**
   * Id of the goods that the customer gets for a voucher. `onLineFlag` and `offlineFlag` tell whether customers can exchange the
   * voucher online and in the shop.
   */
  coinCertificateSpuId: string | null
  coinCertificateSpuName?: string | null
  onLineFlag: Switch
  offlineFlag: Switch
  /** Minimum amount of the order. */
  premiseAmount: CouponNumber
  /** 1: valid for all goods of the shop, 2: valid for the goods in `spuIds`. */
  suitType: Code
  spuIds?: string[] | null
  /** 1: expires `validDays` days after a customer claimed the coupon, 2: valid from `validBeginTime` to `validEndTime`. */
  expireType: Code
  validDays: CouponNumber
  /** Format "YYYY-MM-DD 00:00:00". */
  validBeginTime: string | null
  validEndTime: string | null
  publishChannelReceive: Switch
  publishChannelActivity: Switch
  publishChannelAdmin: Switch
  publishChannelDown: Switch
  /**
   * Options for sharing the coupon. 1: customers can give it to another person (转赠), 2: unlimited sharing (任意分享), 3: no sharing.
   */
  shareConfig: Code
  /** Whether each customer can claim at most `receiveLimitCount` coupons. 0: no, 1: yes. */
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

/** Names of the channels through which customers get coupons, by field name. */
export const couponChannels = {
  publishChannelReceive: '商城发放',
  publishChannelActivity: '活动发放',
  publishChannelAdmin: '指定后台发放',
  publishChannelDown: '员工线下发放',
} as const

/** Names of the places where customers can use a coupon, by field name. */
export const couponUses = { onLineUse: '线上商城可用', offlineUse: '线下到店核销' } as const

export const couponTypeText = ({ type }: IssuedCoupon): string =>
  couponTypes.find(({ id }) => is(type, id))?.name ?? '预留'

/** Returns the value of a coupon as text, e.g. "12" or "8.8折". */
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

/** Returns the terms of a coupon as text, e.g. "满200减12" (12 yuan off from 200 yuan). */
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

/** Returns the name and the terms of a coupon, e.g. for a confirmation. */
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
