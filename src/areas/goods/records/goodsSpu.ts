import { accAdd } from '@/common/amounts'
import { is, isEmpty, isOn } from '@/common/codes'
import type { Code, Switch } from '@/common/codes'

/** What a shop sells, by `goodsType`. */
export const goodsKindNames = {
  1: '实物商品',
  2: '服务商品',
  3: '付费优惠券',
  5: '套餐卡商品',
  20: '餐饮商品',
} as const

export type GoodsKind = keyof typeof goodsKindNames

/** What lists of goods can be narrowed to; 0 stands for all. */
export const goodsKindFilters = [
  { value: 0, label: '全部商品' },
  ...([1, 2, 3] as const).map((kind) => ({ value: kind, label: goodsKindNames[kind] })),
]

/** The value that one sku has for one spec. */
export interface SkuSpec {
  specId: string
  specName: string
  specValueId: string
  specValueName: string
}

/** One price of goods; goods without specs have a single one. Amounts are as typed. */
export interface GoodsSku {
  /** New ones have none yet. */
  id?: string
  specs?: SkuSpec[] | null
  /** For each spec its id and the value's: "11-21_12-25". */
  specIds?: string
  /** The name of a size of a group meal: those have no specs. */
  valueName?: string
  salesPrice?: Code | null
  marketPrice?: Code | null
  costPrice?: Code | null
  /** What commissions are reckoned on. */
  commissionBase?: Code | null
  stock?: Code | null
  /** The weight of one of several skus; that of a single one is `weight`. */
  volume?: Code | null
  weight?: Code | null
  enable?: Code
  picUrl?: string
  picUrls?: string[]
}

/** A spec of goods with the values that its skus combine. */
export interface GoodsSpec {
  id: string
  value: string
  leaf?: { id: string; value: string }[] | null
}

/** "1" for good, "2" for some days after the purchase, "3" until a day. */
export interface Validity {
  effectiveType: '1' | '2' | '3'
  /** The number of days, or the day. */
  effectiveValue: string
}

export interface ServiceExp extends Validity {
  /** How long the service takes. */
  serviceTime: string
  isReserve: Switch
  consumablesIds?: string[] | null
}

/** A card with a number of uses of several services. */
export interface PackageExp extends Validity {
  spus: { id: string; count: string }[]
  isAllShop: Switch
  /** Where it is valid, if not everywhere: the shops as the back end listed them. */
  shopIds: { id: string; name?: string }[]
}

export interface CouponExp {
  couponInfos: { id: string; name: string; count: Code }[]
  /** As `effectiveType`, for the coupons. */
  cardEffectiveType: 1 | 2 | 3
  expiration: string
  /** "2" for a pack that is opened with a code from a card. */
  cardCondition: '1' | '2'
  /** "1" for a pack that may be given away. */
  transferRule: '1' | '2'
  cardTransfer: boolean
}

/** What customers buy. It is written whole: fields that the app does not know go back as they came. */
export interface GoodsSpu {
  id: string
  name: string
  goodsType?: Code
  subGoodsType?: Code
  /** 1 is on sale. */
  shelf?: Switch
  /** "0" awaits its review. */
  verifyStatus?: Code
  verifyDetail?: string
  /** The first is the main one. */
  picUrls?: string[] | null
  sellPoint?: string | null
  goodsUnit?: string | null
  sort?: Code | null
  /** 0 for a single sku. */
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
  /** The share of the price that points may pay, in per cent. */
  pointsDeductScale?: Code | null
  /** What one point pays, in yuan. */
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
  /** Must be ordered with every meal. */
  foodType?: Switch
  foodType02?: Switch
  packagingAmount?: Code | null
  /** The bar code. */
  spuCode?: string | null
  /** What the cheapest and the dearest sku cost. */
  priceDown?: Code | null
  priceUp?: Code | null
  saleNum?: Code | null
  createTime?: string
  updateTime?: string
}

/** Why nobody could buy as many as he has to. */
export const purchaseLimitProblem = ({
  startSaleNum,
  maxBuyNum,
}: Pick<GoodsSpu, 'startSaleNum' | 'maxBuyNum'>): string | false =>
  Number(maxBuyNum) > 0 && Number(startSaleNum) > Number(maxBuyNum) && '最大购买数不能小于起售数量'

export const isOnSale = ({ shelf }: Pick<GoodsSpu, 'shelf'>): boolean => isOn(shelf)

export const isAwaitingReview = ({ verifyStatus }: Pick<GoodsSpu, 'verifyStatus'>): boolean =>
  is(verifyStatus, 0)

/** On the shelf customers find nothing that still awaits its review. */
export function shelfStatusText(goods: Pick<GoodsSpu, 'shelf' | 'verifyStatus'>): string {
  if (!isOnSale(goods)) return '已下架'
  return isAwaitingReview(goods) ? '待审核' : '已上架'
}

/** Several skus: one for each combination of spec values, or for each size of a group meal, which says so nowhere else. */
export const hasSpecs = ({ specType, skus }: Pick<GoodsSpu, 'specType' | 'skus'>): boolean =>
  (Boolean(specType) && String(specType) !== '0') ||
  (skus ?? []).filter(({ valueName }) => valueName).length > 1

/** Meals for many, which are booked ahead. */
export const isGroupMeal = ({
  goodsType,
  subGoodsType,
}: Pick<GoodsSpu, 'goodsType' | 'subGoodsType'>): boolean => is(goodsType, 20) && is(subGoodsType, 1)

/** What tells one sku from another, such as "包装-礼盒装,产地-云南". */
export const skuSpecNamesAndValuesText = ({
  specs,
  valueName,
}: {
  specs?: Pick<SkuSpec, 'specName' | 'specValueName'>[] | null
  valueName?: string
}): string =>
  valueName || (specs ?? []).map(({ specName, specValueName }) => `${specName}-${specValueName}`).join()

/** Nothing where nobody has told it, as with courses: those are never sold out. */
export const totalStock = ({ skus }: Pick<GoodsSpu, 'skus'>): number | undefined =>
  skus?.some(({ stock }) => !isEmpty(stock))
    ? skus.reduce((sum, { stock }) => accAdd(sum, stock ?? 0), 0)
    : undefined

/** The upper end of the price range; nothing for goods of one price. */
export const maxPriceOfRange = ({
  priceDown,
  priceUp,
}: Pick<GoodsSpu, 'priceDown' | 'priceUp'>): Code | undefined =>
  priceUp && Number(priceUp) !== Number(priceDown) ? priceUp : undefined
