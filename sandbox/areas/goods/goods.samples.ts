/*
 * Holds the sample range of four shops and turns it into the linked rows of the goods tables.
 * Categories, specs and spec values are created first, because `sampleGoods` finds their ids by
 * name and puts them into the goods. A shop is tied to its range by its position in the list
 * alone. The order of the entries matters too: it decides age, approval, shelf state and which
 * services a package card contains.
 */
import type { Row } from '../../framework/createTable.ts'
import { timeDaysAgo, sampleIdGenerator, samplePicturePath, pseudoRandom } from '../../framework/values.ts'
import type { Coupon } from '../marketing/coupons.samples.ts'
import { sampleSaleTimes } from '../shop/groupMeals.samples.ts'
import type { Shop } from '../shop/shops.ts'

/** A single price, or a price for each spec value, e.g. `{ '2.5kg': 19.9, '5kg': 42 }`. */
type Price = number | Record<string, number>

/**
 * If stock or sold is left out, `sampleGoods` fills in a pseudorandom number. A stock of 0 is kept
 * as it is and gives goods that are sold out.
 */
type SampleGoods = [name: string, picture: string, price: Price, stock?: number, sold?: number]

/** Sample goods of one type in one category of a shop. */
interface SampleCategory {
  /**
   * The second name is used for the platform's category and for the shop's own, and both are
   * looked up by that name.
   */
  category: [first: string, second: string]
  /**
   * In the data below, 1 stands for products, 2 for services, 3 for coupon packs, 5 for package
   * cards and 20 for dishes.
   */
  goodsType: 1 | 2 | 3 | 5 | 20
  unit: string
  goods: SampleGoods[]
  /** Whether the goods are meals for groups, which are ordered in advance. */
  isGroupMeal?: true
}

/**
 * The keys of a price object become spec values, so changing one here changes the spec value list
 * as well.
 */
const fruitShop: SampleCategory[] = [
  {
    category: ['食品生鲜', '新鲜水果'],
    goodsType: 1,
    unit: '箱',
    goods: [
      [
        '烟台红富士苹果 特大果 家庭分享装 冷链包邮 坏果包赔',
        'apple',
        { '2.5kg/箱': 39.9, '5kg/箱': 88 },
        128,
        3056,
      ],
      ['赣南脐橙 当季现摘', 'orange', { '3kg/箱': 29.9, '5kg/箱': 45 }],
      ['云南高山香蕉 自然熟', 'banana', 12.8],
      ['阳光玫瑰葡萄 礼盒装', 'grapes', { '1串': 39, '2串礼盒': 76, '4串家庭装': 139 }, 27, 611],
      ['麒麟西瓜 8斤以上', 'watermelon', 36.5, 0, 2290],
      ['洛川苹果 85mm 12粒', 'apple', 59.9],
      ['武鸣沃柑', 'orange', { '2kg': 19.9, '4.5kg': 42 }],
      ['巨峰葡萄', 'grapes', 18.8],
      ['小米蕉', 'banana', 9.9],
      ['阿克苏冰糖心苹果', 'apple', { '2.5kg': 32.8, '5kg': 62 }],
      ['宁夏硒砂瓜', 'watermelon', 28],
      ['奉节脐橙', 'orange', 25.9],
      ['夏黑无籽葡萄', 'grapes', 16.5],
    ],
  },
  {
    category: ['食品生鲜', '乳品烘焙'],
    goodsType: 1,
    unit: '盒',
    goods: [
      ['高原牧场纯牛奶 250ml×12盒', 'milk', 56, 46, 982],
      ['黑麦核桃软欧包', 'bread', { '1只装': 18, '2只装': 36.8 }, 15, 407],
      ['低温鲜牛奶 950ml', 'milk', 16.9],
      ['北海道风味吐司', 'bread', 14.5, 0],
      ['原味酸奶 100g×8杯', 'milk', 22],
    ],
  },
  {
    category: ['食品生鲜', '粮油蛋菜'],
    goodsType: 1,
    unit: '份',
    goods: [
      ['五常稻花香大米 当季新米 5kg', 'rice', { '5kg': 69.8, '10kg': 129 }, 0, 12408],
      ['农家散养土鸡蛋', 'eggs', 32.8],
      ['物理压榨花生油 5L', 'oil', 139],
      ['苏州青 当日采摘 500g', 'greens', 4.5],
      ['明前碧螺春 特级 礼盒 250g 独立小罐 附手提袋', 'tea', { 一级: 688, 特级: 1288 }, 22, 35],
      ['东北珍珠米 2.5kg', 'rice', 23.9],
      ['山茶油 1L', 'oil', 168],
      ['有机菠菜 300g', 'greens', 7.9],
      ['可生食鸡蛋 30枚', 'eggs', 45.8],
    ],
  },
  {
    category: ['卡券', '优惠券包'],
    goodsType: 3,
    unit: '份',
    goods: [
      ['周末囤货券包', 'coupon', 9.9],
      ['年货节大礼券包', 'coupon', 29.9],
    ],
  },
]

/**
 * The services must stay ahead of the package cards, since a card is filled with services that
 * were created before it.
 */
const beautyShop: SampleCategory[] = [
  {
    category: ['美业服务', '美发'],
    goodsType: 2,
    unit: '次',
    goods: [
      ['总监剪发造型', 'scissors', 168, 999, 1204],
      ['首席设计师剪发', 'scissors', 98, 999, 3377],
      ['植物染发（及肩以上）', 'scissors', 398],
      ['纹理烫 含护理', 'scissors', 688],
    ],
  },
  {
    category: ['美业服务', '护肤养护'],
    goodsType: 2,
    unit: '次',
    goods: [
      ['深层补水护理 60分钟', 'cream', 298],
      ['肩颈舒缓按摩 45分钟', 'lotus', 198],
      ['精油全身SPA 90分钟 双人同行', 'lotus', 1280, 999, 86],
      ['单色美甲', 'polish', 88],
      ['日式美睫', 'polish', 168],
    ],
  },
  {
    category: ['美业服务', '套餐卡'],
    goodsType: 5,
    unit: '张',
    goods: [
      ['焕肤季卡（护理12次）', 'card', 2680],
      ['养发月卡', 'card', 580],
    ],
  },
  {
    category: ['个护美妆', '护肤品'],
    goodsType: 1,
    unit: '瓶',
    goods: [
      ['氨基酸洗面奶 120g', 'cream', 79],
      ['玻尿酸保湿面霜 50g', 'cream', { '50g': 199, '50g×2': 368 }],
      ['免洗护发精油', 'oil', 118, 0, 530],
    ],
  },
  { category: ['卡券', '优惠券包'], goodsType: 3, unit: '份', goods: [['闺蜜同行券包', 'coupon', 19.9]] },
]

const restaurant: SampleCategory[] = [
  {
    category: ['餐饮美食', '家常菜'],
    goodsType: 20,
    unit: '份',
    goods: [
      ['松鼠桂鱼', 'dish', 128, 20, 866],
      ['响油鳝糊', 'dish', 78],
      ['清炒虾仁', 'dish', { 例份: 88, 大份: 158 }],
      ['腌笃鲜', 'soup', 68],
      ['糖醋排骨', 'dish', 58],
      ['莼菜银鱼羹', 'soup', 42, 0],
    ],
  },
  {
    category: ['餐饮美食', '面点饮品'],
    goodsType: 20,
    unit: '份',
    goods: [
      ['枫镇大肉面', 'soup', 26, 200, 5120],
      ['蟹粉小笼 8只', 'dumplings', 48],
      ['荠菜馄饨', 'dumplings', 18],
      ['桂花酸梅汤', 'cup', { 中杯: 8, 大杯: 12 }],
      ['现磨豆浆', 'cup', 5],
    ],
  },
  {
    category: ['餐饮美食', '团餐'],
    goodsType: 20,
    unit: '份',
    isGroupMeal: true,
    goods: [
      ['商务工作餐（两荤两素一汤）', 'dish', { 标准份: 32, 加量份: 38 }, 300, 2140],
      ['苏式点心茶歇', 'dumplings', 26, 200, 865],
      ['会议简餐 双拼饭', 'dish', 24, 180, 1320],
      ['加班夜宵 大肉面', 'soup', { 单份: 22, 双份: 42 }],
      ['清爽轻食盒', 'greens', 29.8],
      ['节令团圆宴（10人桌）', 'dish', 1288, 12, 36],
    ],
  },
]

/**
 * `sampleGoods` compares a shop's range with this very array to switch on payment with points, so
 * a copy of it wouldn't count.
 */
const trainingShop: SampleCategory[] = [
  {
    category: ['教育培训', '线下课程'],
    goodsType: 2,
    unit: '节',
    goods: [
      ['少儿创意美术 体验课', 'palette', 39, 30, 418],
      ['少儿创意美术 学期班（16节）', 'palette', 2880, 12, 95],
      ['硬笔书法 周末班', 'book', 1680],
      ['成人瑜伽 小班', 'lotus', 88],
      ['水彩风景写生 一日营', 'palette', 368],
    ],
  },
  {
    category: ['教育培训', '套餐卡'],
    goodsType: 5,
    unit: '张',
    goods: [['瑜伽30次卡', 'card', 1980]],
  },
  {
    category: ['图书文具', '教材画材'],
    goodsType: 1,
    unit: '套',
    goods: [
      ['儿童水彩颜料 36色', 'palette', 69],
      ['楷书临摹字帖 全6册', 'book', 45],
      ['写生速写本 A4', 'book', 16.8],
    ],
  },
]

/**
 * The index is the position of the shop in the `shops` list. A fifth shop would find no range
 * here, and creating its samples would fail.
 */
const sampleCategoriesByShop = [fruitShop, beautyShop, restaurant, trainingShop]

/** Names of subcategories, by the name of their parent category. The platform and the shops use the same names. */
const subcategories: Record<string, string[]> = {
  新鲜水果: ['苹果', '柑橘', '葡萄', '瓜类'],
  柑橘: ['脐橙', '沃柑'],
  粮油蛋菜: ['大米', '食用油', '禽蛋'],
  护肤养护: ['面部护理', '身体护理'],
}

/** Returns the specs (e.g. size) of a sample shop, each with its values. `place` is the position of the shop in the list. */
const sampleSpecsOfShop = (place: number): [name: string, values: string[]][] => [
  [
    '规格',
    [
      ...new Set(
        sampleCategoriesByShop[place]!.flatMap((shelf) =>
          shelf.goods.flatMap(([, , price]) => specValueNames(price)),
        ),
      ),
    ],
  ],
  ...(
    [
      [
        ['包装', ['简装', '礼盒装']],
        ['产地', ['山东', '江西', '云南', '新疆']],
      ],
      [
        ['发长', ['短发', '及肩', '长发']],
        ['设计师', ['首席', '总监']],
      ],
      [['辣度', ['不辣', '微辣', '中辣', '特辣']]],
      [
        ['时段', ['周末', '工作日晚间']],
        ['颜色', ['红', '蓝', '绿']],
      ],
    ] as [string, string[]][][]
  )[place]!,
]

/**
 * A single price has no spec values, so such goods add nothing to the list of their shop.
 */
const specValueNames = (price: Price) => (typeof price === 'number' ? [] : Object.keys(price))

interface StoredShopCategory extends Row {
  name: string
  /** "0" for a top-level category. */
  parentId: string
  /**
   * Ids of all categories above this one, from the top level down. The last one equals `parentId`;
   * a top-level category has an empty list.
   */
  parentIds: string[]
  shopId: string
  sort: number
  enable: number
}

/**
 * Creates the platform's categories in three levels. They come from the ranges of all four shops,
 * whatever shops exist.
 */
export function sampleCategories(): { id: string; name: string; parentId: string }[] {
  const id = sampleIdGenerator('goodscategory')
  const paths = sampleCategoriesByShop.flat().map((shelf) => shelf.category)
  const first = [...new Set(paths.map(([name]) => name))].map((name) => ({ id: id(), name, parentId: '0' }))
  // The map keeps one entry per name, so 优惠券包, which two shops have, becomes a single category.
  // Later lookups go by name and need it to be unique.
  const second = [...new Map(paths.map(([parent, name]) => [name, parent]))].map(([name, parent]) => ({
    id: id(),
    name,
    parentId: first.find((category) => category.name === parent)!.id,
  }))
  // Only the names directly below a second-level category are added. 柑橘 is created under 新鲜水果, but
  // its own subcategories 脐橙 and 沃柑 are not; they exist only in the shops' trees.
  const third = second.flatMap((parent) =>
    (subcategories[parent.name] ?? []).map((name) => ({ id: id(), name, parentId: parent.id })),
  )
  return [...first, ...second, ...third]
}

/**
 * Creates each shop's own categories. Unlike the platform's, these go as deep as `subcategories`
 * does.
 */
export function sampleShopCategories(shops: Shop[]): StoredShopCategory[] {
  const id = sampleIdGenerator('goodscategoryshop')
  // `above` carries the ids from the top level down to the parent. For 脐橙 it holds the ids of 新鲜水果
  // and 柑橘, so `parentId` is that of 柑橘. `sort` starts at 0 again among the children of each
  // category.
  const grow = (shopId: string, names: string[], above: string[]): StoredShopCategory[] =>
    names.flatMap((name, sort) => {
      const category = {
        id: id(),
        name,
        parentId: above.at(-1) ?? '0',
        parentIds: above,
        shopId,
        sort,
        enable: 1,
      }
      // The category comes before its children because they need its id.
      return [category, ...grow(shopId, subcategories[name] ?? [], [...above, category.id])]
    })
  return shops.flatMap((shop, place) =>
    grow(
      shop.id,
      sampleCategoriesByShop[place]!.map(({ category: [, name] }) => name),
      [],
    ),
  )
}

/**
 * The spec 规格 is the first one of each shop, and `sampleGoods` depends on that: it takes the first
 * spec it finds for a shop and looks up the price names among its values.
 */
export function sampleSpecs(shops: Shop[]) {
  const id = sampleIdGenerator('goodsspec')
  return shops.flatMap((shop, place) =>
    sampleSpecsOfShop(place).map(([name]) => ({
      id: id(),
      name,
      shopId: shop.id,
      isPlatform: 0,
      createTime: timeDaysAgo(300, 0.3),
    })),
  )
}

/**
 * Needs the result of `sampleSpecs` for the same shops. The spec is found by shop and name, since
 * several shops have a spec called 规格.
 */
export function sampleSpecValues(shops: Shop[], specs: Spec[]) {
  const id = sampleIdGenerator('goodsspecvalue')
  return shops.flatMap((shop, place) =>
    sampleSpecsOfShop(place).flatMap(([spec, values]) => {
      const specId = specs.find((one) => one.shopId === shop.id && one.name === spec)!.id
      return values.map((name) => ({
        id: id(),
        name,
        specId,
        shopId: shop.id,
        createTime: timeDaysAgo(300, 0.4),
      }))
    }),
  )
}

type Category = ReturnType<typeof sampleCategories>[number]
type Spec = ReturnType<typeof sampleSpecs>[number]
type SpecValue = ReturnType<typeof sampleSpecValues>[number]

/** Validity of the sample services and package cards, which never expire. */
const unlimitedValidity = { effectiveType: '1', effectiveValue: '' }

/** Returns the additional fields of a sample group meal. Every second meal is only sold on certain days and at certain times. */
const groupMealFields = (place: number, shopId: string) => ({
  materials: [
    {
      name: '加料',
      values: [
        { name: '加荷包蛋', price: '2', stock: '300', enable: '1' },
        { name: '加时令水果', price: '5', stock: '120', enable: '1' },
      ],
    },
  ],
  hasSaleTime: place % 2 ? '0' : '1',
  saleDate: ['1', '2', '3', '4', '5'],
  saleTime: { saleTimes: sampleSaleTimes.slice(0, 2).map((slot) => ({ ...slot, shopId, isChoose: '1' })) },
  saleTimeFormDate: [] as string[],
  maxBuyNum: '',
})

/** Creates the sample goods of all shops, newest first in each shop. Some wait for approval, some are off sale. */
export function sampleGoods(
  shops: Shop[],
  categories: Category[],
  shopCategories: StoredShopCategory[],
  specs: Spec[],
  specValues: SpecValue[],
  coupons: Coupon[],
) {
  // The id generators are shared by all shops, so numbering continues from one shop to the next.
  const id = sampleIdGenerator('goodsspu')
  const skuId = sampleIdGenerator('goodssku')

  // Creates one sku for each price. A single price becomes an entry with an empty name, which
  // leads to one sku without specs. Prices are stored as text: 39.9 gives a market price of '48'
  // (47.88 rounded up) and a cost price of '23.94'.
  function skusOf(spec: Spec, price: Price, stock: number, isGroupMeal = false) {
    const prices = typeof price === 'number' ? { '': price } : price
    const valueOf = (name: string) => specValues.find((one) => one.specId === spec.id && one.name === name)!
    // The stock is divided evenly, and the first sku also takes the remainder, so the sum stays
    // the same: 15 for two specs gives a share of 7, hence 8 and 7.
    const share = Math.floor(stock / Object.keys(prices).length)
    return Object.entries(prices).map(([value, salesPrice], index) => {
      // The specs stay empty for a single price. Otherwise the value must exist under this spec,
      // or reading its id fails.
      const specs = value
        ? [{ specId: spec.id, specName: spec.name, specValueId: valueOf(value).id, specValueName: value }]
        : []
      return {
        id: skuId(),
        specs,
        specIds: specs.map((one) => `${one.specId}-${one.specValueId}`).join('_'),
        salesPrice: String(salesPrice),
        marketPrice: String(Math.ceil(salesPrice * 1.2)),
        costPrice: (salesPrice * 0.6).toFixed(2),
        stock: index ? share : stock - share * (Object.keys(prices).length - 1),
        weight: '1',
        enable: '1',
        ...(isGroupMeal && { valueName: value || '标准份' }),
      }
    })
  }

  return shops.flatMap((shop, place) => {
    // Flattens the shelves into one list, so that `index` counts through the whole shop and
    // doesn't restart at each category.
    const lines = sampleCategoriesByShop[place]!.flatMap((shelf) =>
      shelf.goods.map((line) => ({ ...shelf, line })),
    )
    // Collects the services of this shop while its goods are created. A package card takes the
    // last three collected so far, each with a count of 6. In the beauty shop those are 精油全身SPA,
    // 单色美甲 and 日式美睫.
    const services: { id: string; count: number }[] = []
    // The first spec of the shop, which is 规格. It is the one that holds the price names as values.
    const spec = specs.find((one) => one.shopId === shop.id)!
    return lines.map(({ category: [first, second], goodsType, unit, isGroupMeal, line }, index) => {
      const [
        name,
        drawing,
        price,
        stock = 10 + pseudoRandom(index, 190),
        saleNum = pseudoRandom(index, 900),
      ] = line
      const goodsId = id()
      // This has to happen during the same pass, before a later package card reads the list.
      if (goodsType === 2) services.push({ id: goodsId, count: 6 })
      const skus = skusOf(spec, price, stock, isGroupMeal)
      // 0 for goods with a single price and 1 for goods with specs, as a sample sku has at most
      // one spec. It also decides whether `spuSpec` is filled.
      const specType = skus[0]!.specs.length
      // Goods of all types carry this object as `serviceExp`; services have its fields at the top
      // level too.
      const serviceExp = {
        ...unlimitedValidity,
        serviceTime: '60',
        isReserve: 1,
        consumablesIds: [] as string[],
      }
      // Each entry is two days older than the one before: the first is from 1 day ago, the sixth
      // from 11 days ago.
      const createTime = timeDaysAgo(2 * index + 1, 0.4)
      // Positions 5, 11, 17 and so on are off sale, and 0, 12, 24 and so on wait for approval, so
      // no goods are both. Coupon packs contain the enabled coupons that belong to the shop, one
      // of each; for other types the list is empty. The type-specific fields are spread in only
      // where the condition holds, since spreading false adds nothing.
      return {
        id: goodsId,
        name,
        goodsType,
        shelf: index % 6 === 5 ? 0 : 1,
        verifyStatus: index % 12 ? '1' : '0',
        verifyDetail: '',
        picUrls: [samplePicturePath(drawing)],
        sellPoint: '',
        goodsUnit: unit,
        sort: 0,
        specType,
        skus,
        spuSpec: specType
          ? [
              {
                id: spec.id,
                value: spec.name,
                leaf: skus.map(({ specs: [one] }) => ({ id: one!.specValueId, value: one!.specValueName })),
              },
            ]
          : [],
        categoryFirst: categories.find((category) => category.name === first)!.id,
        categoryFirstName: first,
        categorySecond: categories.find((category) => category.name === second)!.id,
        categorySecondName: second,
        categoryThird: '',
        categoryThirdName: '',
        goodsSpuShopCategoryList: shopCategories
          .filter((category) => category.shopId === shop.id && category.name === second)
          .map((category) => ({ cateId: category.id })),
        description: `<p>${name}</p><p><img src="${samplePicturePath(drawing)}"></p>`,
        ensureIds: [] as string[],
        freightTemplatId: '',
        distributionFlag: 0,
        distributionRuleId: '',
        remarkGroupId: '',
        pointsDeductSwitch: 0,
        // In the sample shop for training courses, customers can pay up to 10 % of the price with points.
        ...(sampleCategoriesByShop[place] === trainingShop && {
          pointsDeductSwitch: 1,
          pointsDeductScale: 10,
          pointsDeductAmount: 0.01,
        }),
        pointsGiveSwitch: 0,
        startSaleNum: 1,
        shopId: shop.id,
        tenantId: shop.tenantId,
        firstRebate: '',
        serviceExp,
        ...(goodsType === 2 && serviceExp),
        packageExp: {
          ...unlimitedValidity,
          spus: goodsType === 5 ? services.slice(-3) : [],
          isAllShop: 1,
          shopIds: [] as string[],
        },
        couponExp: {
          couponInfos: coupons
            .filter((coupon) => goodsType === 3 && coupon.belongId === shop.id && coupon.enabled)
            .map((coupon) => ({ id: coupon.id, name: coupon.name, count: 1 })),
          cardEffectiveType: 1,
          expiration: '',
          cardCondition: '1',
          transferRule: '1',
          cardTransfer: false,
        },
        ...(goodsType === 20 && {
          subGoodsType: isGroupMeal ? '1' : '0',
          materialIds: [] as string[],
          foodType: 0,
          foodType02: 0,
          packagingAmount: '1',
        }),
        ...(isGroupMeal && groupMealFields(index, shop.id)),
        saleNum,
        createTime,
        updateTime: createTime,
      }
    })
  })
}
