import type { Part } from '../../app.ts'
import { type Query, paged, select } from '../../frame/rows.ts'
import { daysAgo, idsOf } from '../../frame/values.ts'
import type { Shop } from '../shop/shops.ts'

/** The coupons of each shop and of the platform: 1 takes off an amount, 2 a share, 4 takes off freight. */
const kinds = [
  { type: 1, name: '满减券', reduceAmount: 12, premiseAmount: 200 },
  { type: 1, name: '新客立减券', reduceAmount: 5, premiseAmount: 0 },
  { type: 2, name: '会员日八八折券', discount: 8.8, premiseAmount: 100, canUseMarketId: 0 },
  { type: 4, name: '免运费券', freightReduceAmount: 10, premiseAmount: 59 },
]

export function sampleCoupons(shops: Shop[]) {
  const id = idsOf('coupon')
  const owners = [
    ...shops.map((shop) => ({ belongFlag: 2, belongId: shop.id })),
    { belongFlag: 1, belongId: shops[0]!.tenantId },
  ]
  return owners.flatMap((owner, place) =>
    kinds.map((kind, index) => ({
      reduceAmountFlag: 1,
      /** Whether it goes together with the prices of members. */
      canUseMarketId: 1,
      ...kind,
      id: id(),
      allStock: 500 - 60 * index,
      suitType: 1,
      spuIds: [] as string[],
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
      ...owner,
      createTime: daysAgo(60 - 10 * index, 0.4),
    })),
  )
}

export type Coupon = ReturnType<typeof sampleCoupons>[number]

export const suits = (coupon: Coupon, { shopId, spuId }: { shopId: string; spuId: string }) =>
  (coupon.belongFlag === 1 || coupon.belongId === shopId) &&
  (coupon.suitType === 1 || coupon.spuIds.includes(spuId))

export const coupons: Part = (api, { coupons, couponUsers, goods }) => {
  api.get('/mall/coupon/new/page', ({ query }) => paged(coupons.rows, query))
  // A bare list without an envelope.
  api.get('/mall/coupon/new/list', ({ query }) => Response.json(select(coupons.rows, query)))

  /** The coupons that the user himself has taken say so. */
  api.post<Query>('/mall/couponinfonew/list', ({ user, body }) => {
    const taken = couponUsers.rows.filter((one) => one.userId === user.userId)
    return paged(
      coupons.rows.map((coupon) => ({
        ...coupon,
        couponUser: taken.find((one) => one.couponId === coupon.id),
      })),
      body,
    )
  })

  /** What a customer can still use for some goods. */
  api.post<{ userId: string; spus: { spuId: string }[] }>(
    '/mall/coupon/new/beforeorder/list',
    ({ body: { userId, spus, ...query } }) => {
      const bought = spus
        .map(({ spuId }) => goods.get(spuId))
        .map(({ id, shopId }) => ({ spuId: id, shopId }))
      const usable = couponUsers.rows
        .filter((one) => one.userId === userId && !one.status)
        .map((couponUser) => ({ ...coupons.get(couponUser.couponId), couponUser }))
        .filter((coupon) => bought.some((one) => suits(coupon, one)))
      return paged(usable, query)
    },
  )
}
