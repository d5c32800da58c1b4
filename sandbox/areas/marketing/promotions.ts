import { areaList } from '@vant/area-data'
import type { EndpointGroup } from '../../api.ts'
import { type Row, paginate } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { groupRows, sumAmounts, rowsInPeriod } from '../../framework/statistics.ts'
import { sampleIdGenerator, timeText } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import type { Goods } from '../goods/goods.ts'
import { isPaidAndKept, unrefundedItems } from '../orders/order.ts'
import type { Shop } from '../shop/shops.ts'

export interface Promotion extends Row {
  type: number
  name: string
  beginTime: string
  endTime: string
  spuType: number
  condition?: number
  costType: number
  rules?: { condition: unknown; value: unknown }[]
  useRule: { danping: boolean; coupon: boolean }
  area: string[][]
  adaptUser: number
  shopIds: string[]
  spuIds: string[]
  /** Time at which the user ended the promotion early. Saving the promotion clears this time and restarts the promotion. */
  stoppedAt?: string
}

/** Returns the date that is the given number of days from today. */
const dayFromNow = (days: number) => timeText(Date.now() + days * 86_400_000).slice(0, 10)

const suzhou = ['320505', '320506', '320507', '320508', '320509'].map((code) => ['320000', '320500', code])
const tierSettings = { condition: 1, costType: 2 }

/** Sample promotions of each shop: running, planned and ended. `days` are the first and last day, relative to today. */
const samplePlans = [
  {
    type: 1,
    name: '年末满额立减 多买多减',
    days: [-12, 9],
    ...tierSettings,
    rules: [
      { condition: '99', value: '10' },
      { condition: '199', value: '25' },
    ],
    area: suzhou,
  },
  {
    type: 2,
    name: '会员日两件八八折',
    days: [-3, 4],
    condition: 2,
    costType: 1,
    rules: [{ condition: '2', value: '8.8' }],
  },
  {
    type: 1,
    name: '新年开门红',
    days: [8, 15],
    condition: 1,
    costType: 1,
    rules: [{ condition: '100', value: '12' }],
  },
  {
    type: 2,
    name: '双十二满折',
    days: [-16, -9],
    ...tierSettings,
    rules: [{ condition: '300', value: '9' }],
  },
  { type: 3, name: '周末第二份半价', days: [-5, 12], costType: 2, area: suzhou.slice(0, 2) },
  { type: 4, name: '尝鲜买一送一', days: [5, 7], costType: 2 },
  { type: 3, name: '冬至第二份半价', days: [-9, -2], costType: 2, area: suzhou.slice(2, 3) },
]

export function samplePromotions(shops: Shop[], goods: Goods[]): Promotion[] {
  const id = sampleIdGenerator('marketactivity')
  return shops.flatMap((shop) => {
    const onSale = goods.filter((one) => one.shopId === shop.id && one.shelf && one.verifyStatus === '1')
    // Only the second half of a shop's goods gets promotions. The other goods keep their normal price, so that totals at the
    // counter are easy to check.
    const promoted = onSale.slice(onSale.length / 2)
    return samplePlans.map(({ days: [first = 0, last = 0], ...plan }, at) => ({
      area: [],
      ...plan,
      id: id(),
      beginTime: `${dayFromNow(first)} 00:00:00`,
      endTime: `${dayFromNow(last)} 23:59:59`,
      spuType: onSale[0]!.goodsType === 20 ? 0 : 1,
      useRule: { danping: false, coupon: at % 2 === 0 },
      adaptUser: 1,
      shopIds: [shop.id],
      spuIds: promoted.slice(at % 3, (at % 3) + 3).map((one) => one.id),
      createTime: `${dayFromNow(Math.min(first, 0) - 2)} 10:${20 + at}:00`,
    }))
  })
}

const isPositiveMoney = (value: unknown) => /^\d{1,8}(\.\d{1,2})?$/.test(String(value)) && Number(value) > 0

function checkTiers({ type, costType, rules = [] }: Promotion) {
  if (!rules.length || (costType === 1 && rules.length > 1)) refuse('请设置满减规则')
  if (!rules.every(({ condition, value }) => isPositiveMoney(condition) && isPositiveMoney(value)))
    refuse('满减规则必须填写大于0的数字')
  if (type === 2 && rules.some(({ value }) => Number(value) >= 10)) refuse('折扣必须小于10')
}

function promotionStatus({ beginTime, endTime, stoppedAt }: Promotion) {
  const now = timeText()
  if (stoppedAt || endTime < now) return 3
  return beginTime > now ? 2 : 1
}

export function checkPromotion(sent: Promotion, { goods, shops }: Store): Promotion {
  const [type, costType, spuType] = [sent.type, sent.costType, sent.spuType].map(Number)
  const activity = { ...sent, type: type!, costType: costType!, spuType: spuType! }
  if (!activity.name?.trim()) refuse('活动名称不能为空')
  if (!activity.shopIds?.length || !activity.shopIds.every((id) => shops.rows.some((shop) => shop.id === id)))
    refuse('请先选择店铺')
  const isMoment = (text: string) => /^\d{4}(-\d\d){2} \d\d(:\d\d){2}$/.test(text)
  if (!isMoment(activity.beginTime) || !isMoment(activity.endTime)) refuse('活动时间格式不正确')
  if (activity.endTime <= activity.beginTime) refuse('活动结束时间必须晚于开始时间')
  if (activity.type <= 2) checkTiers(activity)
  if (!activity.spuIds?.length) refuse('请选择活动商品')
  if (activity.spuIds.some((id) => (goods.get(id).goodsType === 20) !== (activity.spuType === 0)))
    refuse('活动商品与商品类型不符')
  return activity
}

const regionNames: Record<string, string> = {
  ...areaList.province_list,
  ...areaList.city_list,
  ...areaList.county_list,
}

const appliesToShop = ({ area, shopIds }: Promotion, { id, ...shop }: Shop) =>
  shopIds.includes(id) &&
  (!area?.length ||
    area.some(
      (codes) =>
        codes.map((code) => regionNames[code]).join() === [shop.province, shop.city, shop.area].join(),
    ))

/** A line of the cart: one SKU with its quantity and price. */
interface CartLine {
  spuId: string
  shopId: string
  num: number
  salePrice: number
  payAmount: number
}

/** Returns the amount that a promotion takes off the given cart lines in total. */
function promotionReduction({ type, condition, costType, rules = [] }: Promotion, lines: CartLine[]): number {
  const [count, worth] = [
    sumAmounts(lines, ({ num }) => num),
    sumAmounts(lines, ({ payAmount }) => payAmount),
  ]
  // Types 3 and 4 discount the second item. If two sizes with different prices are bought, the cheaper one is discounted.
  if (type > 2)
    return count < 2 ? 0 : Math.min(...lines.map(({ salePrice }) => salePrice)) / (type === 3 ? 2 : 1)
  const reached = condition === 2 ? count : worth
  const offs = rules.map((rule) => {
    const times = Math.floor(Math.round(100 * reached) / Math.round(100 * Number(rule.condition)))
    if (!times) return 0
    return type === 2
      ? worth * (1 - Number(rule.value) / 10)
      : Number(rule.value) * (costType === 1 ? times : 1)
  })
  return Math.max(0, ...offs)
}

interface CartReduction<L> {
  activity: Promotion
  lines: L[]
  off: number
}

/**
 * Returns the discounts that running promotions give on a cart, largest first. The same goods only get two discounts if both
 * promotions can be combined with others.
 */
export function findCartReductions<L extends CartLine>(
  store: Store,
  cart: L[],
  found: CartReduction<L>[] = [],
): CartReduction<L>[] {
  const [best] = store.promotions.rows
    .filter((activity) => promotionStatus(activity) === 1)
    .flatMap((activity) => {
      const isFree = (line: L) =>
        found.every(
          (one) =>
            !one.lines.includes(line) ||
            (one.activity !== activity && one.activity.useRule?.danping && activity.useRule?.danping),
        )
      const lines = cart.filter(
        (line) =>
          activity.spuIds.includes(line.spuId) &&
          appliesToShop(activity, store.shops.get(line.shopId)) &&
          isFree(line),
      )
      // Promotions with a cheaper second item (types 3 and 4) only apply to two items of the same goods.
      return groupRows(lines, ({ spuId }) => (activity.type > 2 ? spuId : '')).map(([, together]) => ({
        activity,
        lines: together,
        off: promotionReduction(activity, together),
      }))
    })
    .filter(({ off }) => off > 0)
    .sort((one, other) => other.off - one.off)
  return best ? findCartReductions(store, cart, [...found, best]) : found
}

/** Endpoints for promotions: money off, percentage off, and the second item free or at half price. */
export const promotionEndpoints: EndpointGroup = (api, { goods, orders, promotions: activities }) => {
  const path = '/mall/marketActivity'

  api.get(`${path}/page`, ({ query, shopId }) => {
    const found = activities.rows
      .filter((one) => !shopId || one.shopIds.includes(shopId))
      .map(({ spuIds, ...one }) => ({
        ...one,
        status: promotionStatus({ ...one, spuIds }),
        spuCount: spuIds.length,
      }))
    return paginate(found, { descs: 'create_time', ...query })
  })

  api.get(`${path}/:id{[0-9]+}`, ({ params }) => {
    const { spuIds, ...activity } = activities.get(params.id)
    return {
      ...activity,
      status: promotionStatus({ ...activity, spuIds }),
      marketActivitySpus: spuIds
        .map((id) => goods.get(id))
        .map(({ id, name, picUrls, priceUp, skus, saleNum }) => ({
          spuId: id,
          spuName: name,
          picUrls,
          priceUp,
          stock: skus.reduce((sum, sku) => sum + Number(sku.stock), 0),
          saleNum,
        })),
    }
  })

  /**
   * Returns the sales of the promoted goods during the promotion. Leaves out orders paid with a package card, because the
   * customer already paid when buying the card.
   */
  api.get(`${path}/data/:id{[0-9]+}`, ({ params }) => {
    const { createTime = '', beginTime, endTime, stoppedAt, spuIds } = activities.get(params.id)
    const begin = createTime > beginTime ? createTime : beginTime
    const bought = rowsInPeriod(orders.rows, [begin, stoppedAt || endTime])
      .filter((order) => isPaidAndKept(order) && !order.packageId)
      .map((order) => unrefundedItems(order).filter((item) => spuIds.includes(item.spuId)))
      .filter((items) => items.length)
    return { orderCount: bought.length, totalAmount: sumAmounts(bought.flat(), (item) => item.paymentPrice) }
  })

  /**
   * Prepares a new or changed promotion for saving. Refuses an end time in the past. Saving restarts a promotion that was ended
   * early.
   */
  const startPromotion = (fields: Partial<Promotion>) => {
    if (fields.endTime && fields.endTime < timeText()) refuse('活动结束时间已过，请重新选择')
    return { ...fields, stoppedAt: '' }
  }

  api.post(path, ({ body }) => void activities.add(startPromotion(body)))
  // If the request contains a `status`, it only ends the promotion. All other fields stay unchanged.
  api.put(path, ({ body: { status, ...fields } }) => {
    if (!status) return void activities.replace(startPromotion(fields))
    const activity = activities.get(fields.id)
    if (Number(status) !== 3 || promotionStatus(activity) !== 1) refuse('只能终止进行中的活动')
    activities.change({ id: activity.id, stoppedAt: timeText() })
  })
  api.delete(`${path}/:id{[0-9]+}`, ({ params }) => activities.remove(params.id))
}
