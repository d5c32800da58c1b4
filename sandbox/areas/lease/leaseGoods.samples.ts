/*
 * Creates the rental categories and the sample goods with their packages. Categories are built
 * once when the module loads, and goods refer to them by id. Each row of `sampleGoods` gives a
 * price per day and a deposit, from which the package prices and the buyout fee are calculated.
 * `rent_type` decides which of the two package builders is used, and it must match the builder
 * because it also determines the unit of `period_num`.
 */
import type { Row } from '../../framework/createTable.ts'
import { timeDaysAgo, sampleIdGenerator, samplePicturePath, pseudoRandom } from '../../framework/values.ts'
import type { Shop } from '../shop/shops.ts'

/** A rental package, e.g. "one week for 300 yuan". */
export interface LeasePackage {
  sku: string
  /**
   * Hours if the goods have rent type 4, days if they have type 2.
   */
  period_num: string
  /**
   * Empty if the package has no fixed price.
   */
  period_fee: string
  pay_type: number
  income_base: string
  if_show: boolean | number
}

export interface LeaseGoods extends Row {
  goods_name: string
  shop_id: string
  cate_id: string
  /** Type of the rental packages. 2: defined by the shop, 4: predefined, e.g. one month or one day. */
  rent_type: number
  period: number
  period_str: string
  actual_period_fee: string
  cash: string
  /** 0: off sale, 1: on sale. */
  if_show: number
  images: string[]
  specs: LeasePackage[]
  /**
   * Further fields such as `cash_need` and `cost_type` are read as unknown values, so code that
   * uses them converts them first.
   */
  [field: string]: unknown
}

interface Category {
  id: string
  cate_name: string
  children: Category[]
}

const categoryId = sampleIdGenerator('rentcate')
/**
 * A parent draws its id before its children do, because the properties are evaluated in order.
 */
const createCategory = (cate_name: string, children: string[] = []): Category => ({
  id: categoryId(),
  cate_name,
  children: children.map((name) => createCategory(name)),
})
export const leaseCategories = [
  createCategory('餐饮设备', ['冷藏柜', '榨汁机', '咖啡机']),
  createCategory('活动用品', ['桌椅', '投影音响']),
  createCategory('工程机械'),
]

/** Hours in each predefined rental package. 0 for the package with a price per kilometre (公里). */
const fixedPeriods = { 包年: 8760, 包月: 720, 包天: 24, 半天: 12, 包周: 168, 按台班: 8, 半台班: 4, 公里: 0 }

/**
 * Scales the day price by the hours and rounds up to whole yuan. For a day price of 35, half a day
 * costs 17.5 and becomes 18, and a week costs 245. The income base is a tenth of the unrounded
 * price, again rounded up, so 25 for that week. Packages shorter than a day are created but
 * hidden.
 */
const fixedPackages = (day: number): LeasePackage[] =>
  Object.entries(fixedPeriods).map(([sku, hours]) => ({
    sku,
    period_num: String(hours),
    period_fee: hours ? String(Math.ceil((day * hours) / 24)) : '',
    pay_type: 1,
    income_base: hours ? String(Math.ceil((day * hours) / 240)) : '',
    if_show: hours >= 24,
  }))

/**
 * Longer rentals cost fewer days than they last: at 88 per day, three days cost 176 and a week
 * costs 440. `period_num` is in days here.
 */
const customPackages = (day: number): LeasePackage[] =>
  (['周末三天', '展会一周'] as const).map((sku, at) => ({
    sku,
    period_num: at ? '7' : '3',
    period_fee: String(day * (at ? 5 : 2)),
    pay_type: 1,
    income_base: String(day),
    if_show: 1,
  }))

const sampleGoods: [name: string, drawing: string, day: number, cash: number][] = [
  ['双门冷藏展示柜 800L', 'fridge', 60, 1500],
  ['商用冷压榨汁机', 'juicer', 35, 600],
  ['意式半自动咖啡机 双头', 'espresso', 88, 3000],
  ['户外折叠桌椅 10人套装', 'table', 45, 300],
  ['高清投影仪 含120寸幕布', 'projector', 120, 2000],
  ['冰淇淋机 三色立式', 'softserve', 75, 1800],
  ['移动音响 带双话筒', 'speaker', 50, 500],
]

/** Creates sample goods for rent. They all belong to the first shop. */
export function sampleLeaseGoods([shop]: Shop[]): LeaseGoods[] {
  const id = sampleIdGenerator('rentgoods')
  return sampleGoods.map(([goods_name, drawing, day, cash], index) => {
    // Indexes 2 and 5 get packages defined by the shop. Index 5 is also the only one off sale, so
    // both package types remain available to customers.
    const rent_type = index % 3 === 2 ? 2 : 4
    return {
      id: id(),
      goods_name,
      shop_id: shop!.id,
      cate_id: leaseCategories[index < 3 || index === 5 ? 0 : 1]!.id,
      sort_order: '0',
      shop_cate_id: '',
      freight_template_id: '',
      brand: '城南优选',
      product_id: '1',
      spu: `CN-${100 + pseudoRandom(index, 800)}`,
      group_id: '1',
      rent_type,
      period: 2,
      period_str: '天',
      actual_period_fee: String(day),
      cash_need: 1,
      cash: String(cash),
      cash_free: 2,
      expire_remind: '3',
      renewal_type: 1,
      buyout_fee: String(cash * 3),
      buyout_type: 1,
      flow_control: false,
      cost_type: 0,
      brief: `${goods_name}，含送货上门与使用指导`,
      description: `<p>${goods_name}</p><p><img src="${samplePicturePath(drawing)}"></p>`,
      if_show: index % 6 === 5 ? 0 : 1,
      images: [samplePicturePath(drawing)],
      specs: rent_type === 4 ? fixedPackages(day) : customPackages(day),
      createTime: timeDaysAgo(5 * index + 2, 0.4),
    }
  })
}
