import type { Row } from '../../framework/createTable.ts'
import { timeDaysAgo, sampleIdGenerator, timeText } from '../../framework/values.ts'
import type { Goods } from '../goods/goods.ts'
import type { Shop } from '../shop/shops.ts'

export interface Coupon extends Row {
  name: string
  /** 1: fixed amount off, 2: percentage off, 3: voucher for goods, 4: amount off the delivery fee. */
  type: number
  /** 1: fixed amount, 2: random amount between `reduceAmountDown` and `reduceAmountUp`. */
  reduceAmountFlag: number
  reduceAmount?: number
  reduceAmountDown?: number
  reduceAmountUp?: number
  discount?: number
  freightReduceAmount?: number
  coinCertificateSpuId?: string
  coinCertificateSpuName?: string
  onLineFlag?: number
  offlineFlag?: number
  premiseAmount: number
  /** Whether customers can combine the coupon with member prices. 0: no, 1: yes. */
  canUseMarketId: number
  allStock: number
  /** 1: valid for all goods, 2: valid for the goods in `spuIds`. */
  suitType: number
  spuIds: string[]
  /** 1: expires `validDays` days after a customer claimed the coupon, 2: valid from `validBeginTime` to `validEndTime`. */
  expireType: number
  validDays: number
  validBeginTime?: string
  validEndTime?: string
  publishChannelReceive: number
  publishChannelActivity: number
  publishChannelAdmin: number
  publishChannelDown: number
  shareConfig: number
  receiveLimitFlag: number
  receiveLimitCount?: number
  onLineUse: number
  offlineUse: number
  enabled: number
  receivedCount: number
  usedCount: number
  /** 1: coupon of the platform (`belongId` is the tenant id), 2: coupon of a shop (`belongId` is the shop id). */
  belongFlag: number
  belongId: string
}

/** Sample coupons that the platform and every shop have. */
const kinds = [
  { type: 1, name: '满减券', reduceAmount: 12, premiseAmount: 200 },
  { type: 1, name: '新客立减券', reduceAmount: 5, premiseAmount: 0 },
  { type: 2, name: '会员日八八折券', discount: 8.8, premiseAmount: 100, canUseMarketId: 0 },
  { type: 4, name: '免运费券', freightReduceAmount: 10, premiseAmount: 59 },
]

/** Additional sample coupons that only shops have. */
const shopKinds = [
  { type: 3, name: '集章兑换券', premiseAmount: 0, onLineFlag: 0, offlineFlag: 1 },
  {
    type: 1,
    name: '新年随机立减券',
    reduceAmountFlag: 2,
    reduceAmountDown: 3,
    reduceAmountUp: 18.8,
    premiseAmount: 68,
    suitType: 2,
    expireType: 2,
    validBeginTime: `${timeDaysAgo(5, 0).slice(0, 10)} 00:00:00`,
    validEndTime: `${timeText(Date.now() + 40 * 86_400_000).slice(0, 10)} 00:00:00`,
  },
]

export function sampleCoupons(shops: Shop[]): Coupon[] {
  const id = sampleIdGenerator('coupon')
  const shopOwners = shops.map((shop) => ({ belongFlag: 2, belongId: shop.id }))
  const owners = [...shopOwners, { belongFlag: 1, belongId: shops[0]!.tenantId }]
  const issued = [
    ...owners.flatMap((owner) => kinds.map((kind, index) => ({ ...kind, ...owner, index }))),
    ...shopOwners.flatMap((owner) => shopKinds.map((kind, at) => ({ ...kind, ...owner, index: at + 4 }))),
  ]
  return issued.map(({ index, ...coupon }, place) => ({
    reduceAmountFlag: 1,
    canUseMarketId: 1,
    suitType: 1,
    spuIds: [],
    expireType: 1,
    validDays: 30,
    ...coupon,
    id: id(),
    allStock: 500 - 60 * index,
    publishChannelReceive: 1,
    publishChannelActivity: 1,
    publishChannelAdmin: 1,
    publishChannelDown: index % 2,
    shareConfig: 1,
    receiveLimitFlag: 0,
    onLineUse: 1,
    offlineUse: 1,
    enabled: place === 1 ? 0 : 1,
    receivedCount: 120 - 17 * index,
    usedCount: 48 - 9 * index,
    createTime: timeDaysAgo(60 - 10 * index, 0.4),
  }))
}

/** Sets the goods for which the sample coupons are valid. Called separately because the coupons are created before the goods. */
export function assignGoodsToCoupons(coupons: readonly Coupon[], goods: readonly Goods[]) {
  for (const coupon of coupons) {
    const sold = goods.filter((one) => one.shopId === coupon.belongId && one.goodsType === 1 && one.shelf)
    const aims = coupon.type === 3 ? sold.slice(0, 1) : coupon.suitType === 2 ? sold.slice(0, 12) : []
    coupon.spuIds = aims.map(({ id }) => id)
    if (coupon.type === 3)
      Object.assign(coupon, { coinCertificateSpuId: aims[0]?.id, coinCertificateSpuName: aims[0]?.name })
  }
}
