/*
 * Registers the record endpoints of three kinds of marketing activity under `/mall/<path>`. The
 * kinds differ only in an entry of `activityKinds`: the path, the name of the price field, the
 * title, the sample terms and a check of their own. For each entry, the loop derives sample
 * activities from the goods on sale and puts them in a table. The table's callback holds the rules
 * that the kinds share, calls the kind's own check, and joins the goods and the shop to the
 * record.
 */
import type { EndpointGroup } from '../../api.ts'
import { type Fields, type Row, createTable } from '../../framework/createTable.ts'
import { addRecordEndpoints } from '../../framework/endpoints.ts'
import { refuse } from '../../framework/refusal.ts'
import { timeDaysAgo, sampleIdGenerator, pickCyclic, timeText } from '../../framework/values.ts'

/** A marketing activity. Amounts and numbers are stored as the text that the user entered. */
interface Activity extends Row, Fields {
  shopId: string
  spuId: string
  skuId: string
  enable: unknown
}

/**
 * Both times are calculated once, when the module loads: the period starts 7 days before and ends
 * on the last second of the day 30 days later.
 */
const runningPeriod = {
  validBeginTime: timeDaysAgo(7, 0),
  validEndTime: `${timeText(Date.now() + 30 * 86_400_000).slice(0, 10)} 23:59:59`,
}
/**
 * `enable: 0` belongs to the period because the terms are spread over the default `enable: 1` of
 * the samples, so an ended activity also starts out disabled.
 */
const endedPeriod = { validBeginTime: timeDaysAgo(40, 0), validEndTime: timeDaysAgo(10, 0), enable: 0 }

/**
 * Accepts numbers in text form. Blank text and null count as 0, so they fail if `from` is at least
 * 1, and a missing value becomes NaN and fails as well.
 */
const isWholeNumberBetween = (value: unknown, from: number, to = Infinity) =>
  Number.isInteger(Number(value)) && Number(value) >= from && Number(value) <= to

/**
 * Compares the times as text. This gives the right order only while both have the same year-first
 * format as `timeText()`. A disabled activity may have a period that is already over, but its end
 * must still be later than its start.
 */
function checkPeriod({ validBeginTime, validEndTime, enable }: Fields) {
  if (!validBeginTime || !validEndTime) refuse('请选择活动时间')
  if (String(validEndTime) <= String(validBeginTime)) refuse('结束时间必须晚于开始时间')
  if (enable && String(validEndTime) < timeText()) refuse('活动已过有效期')
}

interface ActivityKind {
  path: string
  /** Name of the field that contains the price of the activity, e.g. "seckillPrice". */
  price: string
  title: string
  /**
   * Called after the shared rules, and also for disabled activities. It reports a violation
   * through `refuse` and returns nothing.
   */
  check: (activity: Fields) => void
  /** Terms of the sample activities, e.g. duration and number of participants. Several activities can have the same terms. */
  terms: readonly Fields[]
}

const activityKinds: ActivityKind[] = [
  {
    path: 'grouponinfo',
    price: 'grouponPrice',
    title: '拼团',
    check(groupon) {
      checkPeriod(groupon)
      if (!isWholeNumberBetween(groupon.grouponNum, 2, 10)) refuse('拼团人数为2-10人')
    },
    terms: [
      {
        ...runningPeriod,
        grouponNum: 3,
        duration: '24',
        launchNum: 12,
        grouponRule: '满三人成团，24小时内未成团自动退款。',
      },
      {
        ...runningPeriod,
        grouponNum: 5,
        duration: '48',
        launchNum: 7,
        grouponRule: '满五人成团，每人限购两份。',
      },
      { ...endedPeriod, grouponNum: 2, duration: '24', launchNum: 46, grouponRule: '两人即可成团。' },
    ],
  },
  {
    path: 'bargaininfo',
    price: 'bargainPrice',
    title: '砍价',
    check(bargain) {
      checkPeriod(bargain)
      if (Number(bargain.cutMin) > Number(bargain.cutMax)) refuse('可砍最低金额不能高于最高金额')
    },
    terms: [
      {
        ...runningPeriod,
        cutMin: '1',
        cutMax: '5',
        validHour: '48',
        selfCut: '1',
        floorBuy: '0',
        launchNum: 31,
      },
      {
        ...runningPeriod,
        cutMin: '0.5',
        cutMax: '3',
        validHour: '24',
        selfCut: '0',
        floorBuy: '1',
        launchNum: 9,
      },
      {
        ...endedPeriod,
        cutMin: '2',
        cutMax: '8',
        validHour: '72',
        selfCut: '1',
        floorBuy: '0',
        launchNum: 58,
      },
    ].map((terms) => ({ ...terms, cutRule: '邀请好友帮忙砍价，每位好友只能砍一次。' })),
  },
  {
    path: 'seckillinfo',
    price: 'seckillPrice',
    title: '秒杀',
    // A blank limit per customer skips the second rule. With a stock of '50', a limit of '2'
    // passes and '51' is refused.
    check({ limitNum, eachLimitNum }) {
      if (!isWholeNumberBetween(limitNum, 1)) refuse('活动库存必须是大于0的整数')
      if (eachLimitNum && !isWholeNumberBetween(eachLimitNum, 1, Number(limitNum)))
        refuse('每人限购不能超过活动库存')
    },
    terms: [
      { limitNum: '50', eachLimitNum: '2', seckillNum: 18 },
      { limitNum: '30', eachLimitNum: '', seckillNum: 0, enable: 0 },
      { limitNum: '20', eachLimitNum: '1', seckillNum: 20 },
    ],
  },
]

/** Endpoints for group buying, bargaining and flash sales. */
export const activityEndpoints: EndpointGroup = (api, { goods, shops }) => {
  for (const { path, price, title, terms, check } of activityKinds) {
    const id = sampleIdGenerator(path)
    // The positions are counted anew after each filter. Goods with several SKUs are all kept,
    // while those with one SKU stay only at every sixth place among the goods on sale. The last
    // SKU sets the price: 56 yuan gives '44.80'.
    const samples = goods.rows
      .filter((one) => one.shelf && one.verifyStatus === '1')
      .filter((one, place) => one.skus.length > 1 || place % 6 === 0)
      .map((one, place) => ({
        enable: 1,
        ...pickCyclic(terms, place),
        id: id(),
        shopId: one.shopId,
        name: `${title} ${one.name}`,
        spuId: one.id,
        skuId: one.skus.at(-1)!.id,
        [price]: (Number(one.skus.at(-1)!.salesPrice) * 0.8).toFixed(2),
        picUrl: one.picUrls[0],
        shareTitle: `${one.name}，限时特惠`,
        sort: String(place),
        createTime: timeDaysAgo(place + 1, 0.3),
      }))

    const records = createTable<Activity>(samples, (sent) => {
      // The number is needed because the text '0' would count as true in the conditions below.
      const activity: Activity = { ...sent, enable: Number(sent.enable) }
      const goodsSpu = goods.get(activity.spuId)
      if (goodsSpu.shopId !== activity.shopId) refuse('该商品不属于当前店铺')
      const sku = goodsSpu.skus.find((one) => one.id === activity.skuId)
      // `parseFloat` turns blank text into NaN, whereas `Number` would turn it into 0. The negated
      // comparison then refuses a missing price but allows a price of 0.
      if (!(parseFloat(String(activity[price])) >= 0)) refuse('请填写活动价格')
      // The price and size of a disabled activity aren't compared with the goods. Users must be able to disable an activity whose
      // price is now above the normal price of the goods, or whose size no longer exists.
      if (activity.enable) {
        if (activity.skuId && !sku) refuse('所选规格不属于该商品')
        // Skipped if the activity names no SKU, because there is no single normal price to compare
        // with. A price equal to the normal price is allowed.
        if (sku && Number(activity[price]) > Number(sku.salesPrice)) refuse('活动价格不能高于商品售价')
      }
      check(activity)
      return { ...activity, spuName: goodsSpu.name, goodsSpu, shopInfo: shops.get(activity.shopId) }
    })
    addRecordEndpoints(api, `/mall/${path}`, records)
  }
}
