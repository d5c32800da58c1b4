/*
 * Keeps the platform's coupon campaigns and the shops that signed up for them in two tables, both
 * created when the endpoints are registered. The campaign endpoints attach the current shop's
 * registration to each campaign, or null if there is none. A registration is accepted only for an
 * open campaign and once for each shop. The results aren't stored: they are estimated on request
 * from the paid orders that the shop received during the campaign.
 */
import type { EndpointGroup } from '../../api.ts'
import { type Row, paginate, createTable } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { groupRows, rowsInPeriod } from '../../framework/statistics.ts'
import { timeDaysAgo, sampleIdGenerator, timeText, roundMoney } from '../../framework/values.ts'

/** Status codes of a campaign. 1: open, shops can sign up. 2: over. */
const [open, over] = [1, 2]

const everyDay = {
  cycleMonday: '1',
  cycleTuesday: '1',
  cycleWednesday: '1',
  cycleThursday: '1',
  cycleFriday: '1',
  cycleSaturday: '1',
  cycleSundan: '1',
}
/**
 * Derived from the keys of `everyDay`, so both have the same fields. A campaign for certain days
 * spreads this first and then sets those days to '1'.
 */
const noDay = Object.fromEntries(Object.keys(everyDay).map((day) => [day, '0'])) as typeof everyDay

const DAY = 86_400_000
/**
 * Shared by the sample campaigns. They are spread before the campaign's own fields, so a campaign
 * can replace any of them.
 */
const terms = {
  bussRequire: '门店评分不低于4.5分，近30天无违规记录',
  validStartTime: '10:00',
  validEndTime: '21:00',
  rule: '1. 每位顾客每天限领一张，当日有效。\n2. 券的金额由平台与门店各承担一半。\n3. 报名后不能中途退出，请备足商品。',
  maxCount: 200,
}

function sampleDailyCoupons() {
  const id = sampleIdGenerator('coupondivine')
  const couponId = sampleIdGenerator('divinecoupon')
  return [
    {
      title: '年末鲜食季',
      subTitle: '满59元减8元，平台首页推荐位',
      status: open,
      startTime: timeDaysAgo(3, 0),
      endTime: `${timeText(Date.now() + 12 * DAY).slice(0, 10)} 23:59:59`,
      couponAmount: 8,
      ...everyDay,
    },
    {
      title: '周末家庭日',
      subTitle: '满99元减15元，周六、周日发放',
      status: open,
      startTime: timeDaysAgo(8, 0),
      endTime: timeText(Date.now() + 1.6 * DAY),
      couponAmount: 15,
      ...noDay,
      cycleSaturday: '1',
      cycleSundan: '1',
    },
    {
      title: '早餐加油站',
      subTitle: '满15元减3元，早上7点开抢',
      status: open,
      startTime: timeDaysAgo(5, 0),
      endTime: `${timeText(Date.now() + 25 * DAY).slice(0, 10)} 23:59:59`,
      couponAmount: 3,
      ...everyDay,
    },
    {
      title: '冬日暖锅节',
      subTitle: '满128元减20元，火锅食材专场',
      status: over,
      startTime: timeDaysAgo(32, 0),
      endTime: timeDaysAgo(1, 1),
      couponAmount: 20,
      ...everyDay,
    },
    {
      title: '双十二返场',
      subTitle: '满49元减6元，全天发放',
      status: over,
      startTime: timeDaysAgo(14, 0),
      endTime: timeDaysAgo(10, 1),
      couponAmount: 6,
      ...everyDay,
    },
  ].map((activity) => ({ ...terms, ...activity, id: id(), couponId: couponId() }))
}

interface Registration extends Row {
  couponDivineId: string
  shopId: string
  shopName: string
  assumedAmount: number
  count: number
}

/** Endpoints for the platform's daily coupons: shops sign up for a campaign and see its results. */
export const dailyCouponCampaignEndpoints: EndpointGroup = (api, { orders, sellers, shops }) => {
  const activities = createTable(sampleDailyCoupons())
  const id = sampleIdGenerator('coupondivinebuss')
  /**
   * Shops that have signed up for a campaign. In the sample data, the first shop takes part in a running and in an ended
   * campaign.
   */
  const registrations = createTable<Registration>(
    activities.rows.slice(2, 4).map((activity) => ({
      id: id(),
      couponDivineId: activity.id,
      shopId: sellers[0]!.id,
      shopName: sellers[0]!.name,
      assumedAmount: activity.couponAmount,
      count: activity.maxCount,
    })),
  )
  // Returns null instead of undefined, because JSON drops undefined fields and the response would
  // then lack `couponDivineBuss`. Without a current shop, the result is null too.
  const findRegistration = (shopId: string | undefined, activityId: unknown) =>
    registrations.rows.find((one) => one.shopId === shopId && one.couponDivineId === activityId) ?? null

  // Two shops can be involved: `shopId` in the query limits the list to the campaigns that this
  // shop joined, while `couponDivineBuss` shows the registration of the user's current shop. The
  // query's `shopId` is taken out before paging, as campaigns have no such field.
  api.get('/mall/couponDivine/page', ({ shopId, query: { shopId: joinedBy, ...query } }) =>
    paginate(
      activities.rows
        .filter((one) => joinedBy === undefined || findRegistration(joinedBy, one.id))
        .map((one) => ({ ...one, couponDivineBuss: findRegistration(shopId, one.id) })),
      query,
    ),
  )
  // The pattern accepts only digits, so the word "page" can't be taken for an id.
  api.get('/mall/couponDivine/:id{[0-9]+}', ({ shopId, params }) => ({
    ...activities.get(params.id),
    couponDivineBuss: findRegistration(shopId, params.id),
  }))

  api.post<Registration>('/mall/couponDivineBuss', ({ body }) => {
    const activity = activities.get(body.couponDivineId)
    const shop = shops.rows.find((one) => one.id === body.shopId) ?? refuse('请先选择门店')
    // Checks the end time as well as the status, because the stored status stays "open" when a
    // campaign passes its end. The times are compared as text.
    if (activity.status !== open || activity.endTime < timeText()) refuse('活动报名已截止')
    if (findRegistration(shop.id, activity.id)) refuse('门店已报名该活动，请勿重复报名')
    // The shop can't choose its share: the amount must equal the campaign's coupon amount, e.g. 8.
    // The negated comparison also refuses a count that is missing or not a number.
    if (Number(body.assumedAmount) !== activity.couponAmount || !(Number(body.count) > 0))
      refuse('报名信息有误，请重新进入活动')
    return registrations.add(body)
  })

  /** Returns the results of a campaign by day. Assumes that every third order was paid with the campaign's coupon. */
  api.get('/mall/couponDivineBuss/getCouponData', ({ query: { shopId, couponId, ...query } }) => {
    // Looks for the id of the campaign's coupon, which is a different field from the campaign's
    // own id.
    const activity = activities.rows.find((one) => one.couponId === couponId) ?? refuse('活动不存在')
    // A shop that hasn't signed up gets an empty page instead of an error.
    if (!findRegistration(shopId, activity.id)) return paginate([], query)
    const sold = orders.rows.filter((one) => one.shopId === shopId && one.isPay === '1')
    const days = groupRows(rowsInPeriod(sold, [activity.startTime, activity.endTime]), (one) =>
      one.createTime.slice(0, 10),
    )
    return paginate(
      days.map(([date, { length }]) => {
        // Rounds down, so a day with fewer than three paid orders shows 0. With 7 orders and a
        // coupon of 8 yuan, the day has 2 coupon orders, a cost of 16 and a share of 2 / 7, about
        // 0.29.
        const orderCount = Math.floor(length / 3)
        const activityCost = roundMoney(orderCount * activity.couponAmount)
        return { date, orderCount, activityCost, orderActivityProp: roundMoney(orderCount / length) }
      }),
      { descs: 'date', ...query },
    )
  })
}
