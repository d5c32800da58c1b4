/*
 * Creates sample coupons for the shops and offers the store's coupons through two GET endpoints.
 * The coupon type is inferred from the samples, so a field added there becomes part of the type.
 */
import type { Area } from '../app.ts'
import { paged, select } from '../frame/rows.ts'
import { daysAgo, idsOf } from '../frame/values.ts'
import type { Shop } from './shops.ts'

/** Each shop's coupons: 1 takes off an amount, 2 a share, 4 takes off freight. */
const kinds = [
  { type: 1, name: '满减券(满200减12)', reduceAmount: 12, premiseAmount: 200 },
  { type: 1, name: '新客立减券', reduceAmount: 5, premiseAmount: 0 },
  { type: 2, name: '会员日八八折券', discount: 8.8, premiseAmount: 100 },
  { type: 4, name: '免运费券', freightReduceAmount: 10, premiseAmount: 59 },
]

export function sampleCoupons(shops: Shop[]) {
  const id = idsOf('coupon')
  // Gives a shop one coupon of each kind, in the order of `kinds`. The counts fall with `index`
  // but stay plausible: index 2 has a stock of 380, 86 received and 30 used. Only the first shop's
  // second coupon is disabled.
  return shops.flatMap((shop, place) =>
    kinds.map((kind, index) => ({
      reduceAmountFlag: 1,
      ...kind,
      id: id(),
      allStock: 500 - 60 * index,
      suitType: 1,
      spuIds: [],
      expireType: 1,
      validDays: 30,
      publishChannelReceive: 1,
      publishChannelActivity: 1,
      publishChannelAdmin: 1,
      publishChannelDown: index % 2,
      shareConfig: 1,
      receiveLimitFlag: 0,
      onLineUse: 1,
      offlineUse: 1,
      enabled: place === 0 && index === 1 ? 0 : 1,
      receivedCount: 120 - 17 * index,
      usedCount: 48 - 9 * index,
      belongFlag: 2,
      belongId: shop.id,
      createTime: daysAgo(60 - 10 * index, 0.4),
    })),
  )
}

export type Coupon = ReturnType<typeof sampleCoupons>[number]

export const coupons: Area = (api, { coupons }) => {
  api.get('/mall/coupon/new/page', ({ query }) => paged(coupons.rows, query))
  // A bare list without an envelope.
  api.get('/mall/coupon/new/list', ({ query }) => Response.json(select(coupons.rows, query)))
}
