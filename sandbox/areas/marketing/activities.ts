import type { Part } from '../../app.ts'
import { resource } from '../../frame/endpoints.ts'
import { refuse } from '../../frame/refusal.ts'
import { type Row, table } from '../../frame/rows.ts'
import { daysAgo, idsOf } from '../../frame/values.ts'

interface Activity extends Row {
  shopId: string
  spuId: string
  enable: unknown
}

const period = { validBeginTime: daysAgo(7, 0), validEndTime: daysAgo(-30, 0) }

/** The kinds of activities: which field names the price, and the terms of the samples. */
const kinds = [
  {
    path: 'grouponinfo',
    price: 'grouponPrice',
    title: '拼团',
    terms: { ...period, grouponNum: 3, duration: '24', launchNum: 12, grouponRule: '满三人成团。' },
  },
  {
    path: 'bargaininfo',
    price: 'bargainPrice',
    title: '砍价',
    terms: {
      ...period,
      cutMin: '1',
      cutMax: '5',
      validHour: '48',
      selfCut: '1',
      floorBuy: '0',
      launchNum: 31,
      cutRule: '邀请好友帮忙砍价。',
    },
  },
  {
    path: 'seckillinfo',
    price: 'seckillPrice',
    title: '秒杀',
    terms: { limitNum: '50', eachLimitNum: '2', seckillNum: 18 },
  },
]

/** Group buying, bargaining and flash sales. */
export const activities: Part = (api, { goods, shops }) => {
  for (const { path, price, title, terms } of kinds) {
    const id = idsOf(path)
    const samples = goods.rows
      .filter((one) => one.shelf && one.verifyStatus === '1')
      .filter((_, place) => place % 4 === 0)
      .map((one, place) => ({
        ...terms,
        id: id(),
        shopId: one.shopId,
        name: `${title} ${one.name}`,
        spuId: one.id,
        skuId: one.skus[0]!.id,
        [price]: (Number(one.skus[0]!.salesPrice) * 0.8).toFixed(2),
        picUrl: one.picUrls[0],
        shareTitle: one.name,
        sort: '0',
        enable: place % 3 === 2 ? 0 : 1,
        createTime: daysAgo(place + 1, 0.3),
      }))

    const records = table<Activity>(samples, (activity) => {
      if (!(parseFloat(String((activity as object as Record<string, unknown>)[price])) >= 0))
        refuse('请填写活动价格')
      const goodsSpu = goods.get(activity.spuId)
      return {
        ...activity,
        enable: Number(activity.enable),
        spuName: goodsSpu.name,
        goodsSpu,
        shopInfo: shops.get(activity.shopId),
      }
    })
    resource(api, `/mall/${path}`, records)
  }
}
