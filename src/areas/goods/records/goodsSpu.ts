import { accAdd } from '@/common/amounts'
import { is, isEmpty, isOn } from '@/common/codes'
import type { Code, Switch } from '@/common/codes'

/** Names of the goods types, by `goodsType`. */
export const goodsKindNames = {
  1: '实物商品',
  2: '服务商品',
  3: '付费优惠券',
  5: '套餐卡商品',
  20: '餐饮商品',
} as const

export type GoodsKind = keyof typeof goodsKindNames

/** Options for filtering lists of goods by type. 0 shows all types. */
export const goodsKindFilters = [
  { value: 0, label: '全部商品' },
  ...([1, 2, 3] as const).map((kind) => ({ value: kind, label: goodsKindNames[kind] })),
]

/** The value of a SKU for one spec, e.g. colour: red. */
export interface SkuSpec {
  specId: string
  specName: string
  specValueId: string
  specValueName: string
}

/**
 * A variant of goods with its own price and stock. Goods without specs have one SKU. Amounts are stored as the user entered them.
 */
export interface GoodsSku {
  /** Missing for new SKUs that haven't been saved yet. */
  id?: string
  specs?: SkuSpec[] | null
  /** Ids of the specs and values, e.g. "11-21_12-25" for spec 11 with value 21 and spec 12 with value 25. */
  specIds?: string
  /** Name of a group meal's size. Group meals have no specs. */
  valueName?: string
  salesPrice?: Code | null
  marketPrice?: Code | null
  costPrice?: Code | null
  /** Amount from which commissions are calculated. */
  commissionBase?: Code | null
  stock?: Code | null
  /** Weight of the SKU if the goods have several SKUs, despite the field's name. A single SKU has its weight in `weight`. */
  volume?: Code | null
  weight?: Code | null
  enable?: Code
  picUrl?: string
  picUrls?: string[]
}

/** A spec of goods, with the values that the SKUs use. */
export interface GoodsSpec {
  id: string
  value: string
  leaf?: { id: string; value: string }[] | null
}

/** Validity period of a service or card. `effectiveType` "1": unlimited, "2": some days after the purchase, "3": until a date. */
export interface Validity {
  effectiveType: '1' | '2' | '3'
  /** Number of days or end date, depending on `effectiveType`. */
  effectiveValue: string
}

export interface ServiceExp extends Validity {
  serviceTime: string
  isReserve: Switch
  consumablesIds?: string[] | null
}

/** A card with which customers can use several services a certain number of times. */
export interface PackageExp extends Validity {
  spus: { id: string; count: string }[]
  isAllShop: Switch
  /** Shops in which the card is valid. Not used if the card is valid in all shops. */
  shopIds: { id: string; name?: string }[]
}

export interface CouponExp {
  couponInfos: { id: string; name: string; count: Code }[]
  /** Validity period of the coupons. 1: unlimited, 2: some days after the purchase, 3: until a date. */
  cardEffectiveType: 1 | 2 | 3
  expiration: string
  /** When customers can use the coupons. "1": immediately, "2": after entering an activation code. */
  cardCondition: '1' | '2'
  /** Whether customers can give the coupons to other people. "1": yes, "2": no. */
  transferRule: '1' | '2'
  cardTransfer: boolean
}

/** Goods with all their SKUs. Saving replaces the whole record, so fields that the app doesn't know are sent back unchanged. */
export interface GoodsSpu {
  id: string
  name: string
  goodsType?: Code
  subGoodsType?: Code
  /** 0: off sale, 1: on sale. */
  shelf?: Switch
  /** "0": waiting for approval, "1": approved. */
  verifyStatus?: Code
  verifyDetail?: string
  /** URLs of the pictures. The first one is the main picture. */
  picUrls?: string[] | null
  sellPoint?: string | null
  goodsUnit?: string | null
  sort?: Code | null
  /** 0: a single SKU without specs, 1: several SKUs. */
  specType?: Switch
  skus: GoodsSku[]
  spuSpec?: GoodsSpec[] | null
  categoryFirst?: string | null
  categoryFirstName?: string | null
  categorySecond?: string | null
  categorySecondName?: string | null
  categoryThird?: string | null
  categoryThirdName?: string | null
  goodsSpuShopCategoryList?: { cateId: string }[] | null
  description?: string | null
  ensureIds?: string[] | null
  freightTemplatId?: string | null
  freightTemplatName?: string | null
  distributionFlag?: Switch
  distributionRuleId?: string | null
  remarkGroupId?: string | null
  pointsDeductSwitch?: Switch
  /** Percentage of the price that customers can pay with points. */
  pointsDeductScale?: Code | null
  /** Value of one point in yuan. */
  pointsDeductAmount?: Code | null
  pointsGiveSwitch?: Switch
  pointsGiveNum?: Code | null
  startSaleNum?: Code | null
  maxBuyNum?: Code | null
  shopId?: string
  shopName?: string
  tenantId?: string
  firstRebate?: string
  serviceExp?: ServiceExp | null
  packageExp?: PackageExp | null
  couponExp?: CouponExp | null
  materialIds?: object[] | null
  /** Whether customers must order the dish with every meal. */
  foodType?: Switch
  foodType02?: Switch
  packagingAmount?: Code | null
  /** Bar code of the goods. */
  spuCode?: string | null
  /** Price of the cheapest SKU. `priceUp` is the price of the most expensive one. */
  priceDown?: Code | null
  priceUp?: Code | null
  saleNum?: Code | null
  createTime?: string
  updateTime?: string
}

/** Returns an error text if the maximum quantity per purchase is below the minimum quantity. */
export const purchaseLimitProblem = ({
  startSaleNum,
  maxBuyNum,
}: Pick<GoodsSpu, 'startSaleNum' | 'maxBuyNum'>): string | false =>
  Number(maxBuyNum) > 0 && Number(startSaleNum) > Number(maxBuyNum) && '最大购买数不能小于起售数量'

export const isOnSale = ({ shelf }: Pick<GoodsSpu, 'shelf'>): boolean => isOn(shelf)

export const isAwaitingReview = ({ verifyStatus }: Pick<GoodsSpu, 'verifyStatus'>): boolean =>
  is(verifyStatus, 0)

/** Returns the sale status as text. Customers only see goods that are on sale and approved. */
export function shelfStatusText(goods: Pick<GoodsSpu, 'shelf' | 'verifyStatus'>): string {
  if (!isOnSale(goods)) return '已下架'
  return isAwaitingReview(goods) ? '待审核' : '已上架'
}

/** Whether the goods have several SKUs. Group meals don't contain `specType`, so their SKUs are counted instead. */
export const hasSpecs = ({ specType, skus }: Pick<GoodsSpu, 'specType' | 'skus'>): boolean =>
  (Boolean(specType) && String(specType) !== '0') ||
  (skus ?? []).filter(({ valueName }) => valueName).length > 1

/** Whether the goods are meals for groups, which are ordered in advance. */
export const isGroupMeal = ({
  goodsType,
  subGoodsType,
}: Pick<GoodsSpu, 'goodsType' | 'subGoodsType'>): boolean => is(goodsType, 20) && is(subGoodsType, 1)

/** Returns the specs and values of a SKU as text, e.g. "包装-礼盒装,产地-云南". */
export const skuSpecNamesAndValuesText = ({
  specs,
  valueName,
}: {
  specs?: Pick<SkuSpec, 'specName' | 'specValueName'>[] | null
  valueName?: string
}): string =>
  valueName || (specs ?? []).map(({ specName, specValueName }) => `${specName}-${specValueName}`).join()

/** Returns the total stock of all SKUs. Undefined for goods that have no stock, e.g. courses. */
export const totalStock = ({ skus }: Pick<GoodsSpu, 'skus'>): number | undefined =>
  skus?.some(({ stock }) => !isEmpty(stock))
    ? skus.reduce((sum, { stock }) => accAdd(sum, stock ?? 0), 0)
    : undefined

/** Returns the price of the most expensive SKU. Undefined if all SKUs have the same price. */
export const maxPriceOfRange = ({
  priceDown,
  priceUp,
}: Pick<GoodsSpu, 'priceDown' | 'priceUp'>): Code | undefined =>
  priceUp && Number(priceUp) !== Number(priceDown) ? priceUp : undefined
