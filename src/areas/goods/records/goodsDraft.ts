import { isPositiveWholeNumber, isMoneyOrEmpty } from '@/common/amounts'
import { is, isEmpty, isOn } from '@/common/codes'
import type { Code, Switch } from '@/common/codes'
import { changedRows } from '@/common/compare'
import type { FieldErrors } from '@/common/fieldErrors'
import { deepCopy, fillMissingFields } from '@/common/json'
import type { MergeRules } from '@/common/merge'
import type { Category } from './category'
import {
  skuCommissionDoubts,
  specCombinationKey,
  hasNonNegativePrice,
  hasStockEntered,
  priceProblem,
  stockProblem,
} from './goodsSku'
import type { SpecRow } from './goodsSpec'
import { hasSpecs, purchaseLimitProblem } from './goodsSpu'
import type { CouponExp, GoodsSku, GoodsSpu, PackageExp, ServiceExp } from './goodsSpu'

/** Data of the goods editor: the stored record, plus fields that are converted when the goods are saved. */
export interface GoodsDraft extends Omit<GoodsSpu, 'id' | 'spuSpec'> {
  id?: string
  picUrls: string[]
  /** All values of each spec. The selected values are marked as `checked`. */
  spuSpec: SpecRow[]
  /**
   * The SKU of goods without specs. Kept while specs are switched on, so that the user can switch them off again without losing
   * the price.
   */
  oneSku: GoodsSku
  /** Path to the shop category. Only set after the user has chosen another category. */
  $goodsSpuShopCategoryList?: Category[]
}

/**
 * Rules for merging the user's changes with changes that others have saved in the meantime. SKUs are matched by their spec
 * values, because new SKUs have no id.
 */
export const goodsMergeRules: MergeRules = {
  keyOf: (row) => specCombinationKey(row) || row.id,
  together: [
    ['First', 'Second', 'Third'].flatMap((level) => [`category${level}`, `category${level}Name`]),
    ['effectiveType', 'effectiveValue'],
    ['cardEffectiveType', 'expiration'],
  ],
  // `spus` are the services of a package card, and `couponInfos` the coupons of a coupon pack. Both have a `count`.
  related: [
    ['salesPrice', 'spus', 'couponInfos', 'count'],
    ['pointsDeductScale', 'pointsDeductAmount'],
    ['startSaleNum', 'maxBuyNum'],
  ],
}

const unlimitedValidity = { effectiveType: '1', effectiveValue: '' } as const

const newServiceExp = (): ServiceExp => ({
  ...unlimitedValidity,
  serviceTime: '',
  isReserve: 0,
  consumablesIds: [],
})

const newPackageExp = (): PackageExp => ({
  ...unlimitedValidity,
  spus: [{ id: '', count: '' }],
  isAllShop: '1',
  shopIds: [],
})

/**
 * Returns default values for the missing fields of a stored package card. If `isAllShop` is missing, a stored card is only valid
 * in certain shops, unlike a new card.
 */
const newStoredPackageExp = (): PackageExp => ({ ...newPackageExp(), isAllShop: 0 })

const newCouponExp = (): CouponExp => ({
  couponInfos: [{ id: '', name: '', count: '' }],
  cardEffectiveType: 1,
  expiration: '',
  cardCondition: '1',
  transferRule: '1',
  cardTransfer: false,
})

/** Returns the draft of new goods. `cateId` is the id of the preselected shop category. */
export const newGoods = (goodsType: string | number, shopId?: string, cateId?: string): GoodsDraft => ({
  goodsType,
  shopId,
  name: '',
  shelf: 1,
  specType: 0,
  picUrls: [],
  description: '',
  sellPoint: '',
  goodsUnit: '',
  sort: '',
  goodsSpuShopCategoryList: cateId ? [{ cateId }] : [],
  distributionFlag: 0,
  distributionRuleId: '',
  freightTemplatId: '',
  ensureIds: [],
  pointsDeductSwitch: 0,
  pointsDeductScale: '',
  pointsDeductAmount: '',
  pointsGiveSwitch: 0,
  pointsGiveNum: '',
  startSaleNum: '',
  maxBuyNum: '',
  remarkGroupId: '',
  skus: [],
  spuSpec: [],
  firstRebate: '',
  materialIds: [],
  foodType: false,
  foodType02: false,
  packagingAmount: '',
  serviceExp: newServiceExp(),
  packageExp: newPackageExp(),
  couponExp: newCouponExp(),
  oneSku: { enable: '1' },
})

/** Converts stored goods to a draft. Missing settings of services, package cards and coupon packs get default values. */
export function toGoodsDraft(goods: GoodsSpu, spuSpec: SpecRow[]): GoodsDraft {
  const { goodsType, picUrls, skus } = goods
  return {
    ...goods,
    ...(is(goodsType, 2) && { serviceExp: fillMissingFields(goods.serviceExp, newServiceExp()) }),
    ...(is(goodsType, 5) && { packageExp: fillMissingFields(goods.packageExp, newStoredPackageExp()) }),
    ...(is(goodsType, 3) && { couponExp: fillMissingFields(goods.couponExp, newCouponExp()) }),
    picUrls: picUrls ?? [],
    // Goods without specs have a single SKU, which goes into `oneSku` instead.
    skus: (hasSpecs(goods) && skus) || [],
    spuSpec,
    oneSku: deepCopy(skus?.[0] ?? { enable: '1' }),
    // Only set after the user has chosen another category. Until then, `goodsSpuShopCategoryList` contains the stored category.
    $goodsSpuShopCategoryList: undefined,
  }
}

/** Returns the services of a package card for which the user has chosen a service and entered a count. */
const filledInServices = ({ spus }: PackageExp) => spus.filter(({ id, count }) => id && !isEmpty(count))

const validateValidity = (type: Code, value: string) => ({
  effectiveType: isEmpty(type) && '请输入有效期',
  effectiveValue:
    (is(type, 2) ? !isPositiveWholeNumber(value) : is(type, 3) && isEmpty(value)) && '请输入有效期',
})

/**
 * Returns the errors of a package card. `before` is the card as it was when the form opened. Only stored cards can contain a
 * service with unlimited uses (count -1).
 */
const validatePackageCard = (card: PackageExp, before?: PackageExp | null) => ({
  spus:
    (!filledInServices(card).length && '请选择服务商品') ||
    (!changedRows('count', filledInServices(card), before?.spus).every(
      ({ count }) => isPositiveWholeNumber(count) || (before && is(count, -1)),
    ) &&
      '请输入正确的服务数量'),
  ...validateValidity(card.effectiveType, card.effectiveValue),
  shopIds: !isOn(card.isAllShop) && !card.shopIds.length && '请选择店铺',
})

const validateCouponPack = ({ couponInfos, cardEffectiveType, expiration }: CouponExp) => ({
  couponInfos:
    ((!couponInfos.length || couponInfos.some(({ id }) => !id)) && '请选择优惠券') ||
    (!couponInfos.every(({ count }) => isPositiveWholeNumber(count)) && '请输入优惠券数量'),
  ...validateValidity(cardEffectiveType, expiration),
})

const isPercentage = (value: unknown) => Number(value) >= 0 && Number(value) <= 100

/** Returns the errors of the goods, in the order of the form. `before` contains the goods as they were when the form opened. */
export function validateGoods(goods: GoodsDraft, before?: GoodsDraft): FieldErrors {
  const { goodsType, oneSku, couponExp, packageExp, serviceExp, skus } = goods
  const isSingle = !hasSpecs(goods)
  // The stored SKUs. Only prices and stocks that differ from these SKUs are checked. Undefined after specs were switched on or
  // off, so that everything is checked. New SKUs have no id and are always checked.
  const stored = before && hasSpecs(before) !== isSingle ? [before.oneSku, ...before.skus] : undefined
  const entered = (field: 'salesPrice' | 'stock') => changedRows(field, isSingle ? [oneSku] : skus, stored)
  const [priced, stocked] = [entered('salesPrice'), entered('stock')]
  const takesPoints = isOn(goods.pointsDeductSwitch)
  return {
    name: !goods.name && '请输入商品名称',
    picUrls: !goods.picUrls.length && '请选择商品主图',
    salesPrice: isSingle && priceProblem(priced),
    stock: isSingle && ((!stocked.every(hasStockEntered) && '请输入商品库存') || stockProblem(stocked)),
    startSaleNum: isEmpty(goods.startSaleNum) && '请输入起售数量',
    maxBuyNum: purchaseLimitProblem(goods),
    pointsDeductScale:
      takesPoints &&
      ((isEmpty(goods.pointsDeductScale) && '请输入积分抵扣比例') ||
        (!isPercentage(goods.pointsDeductScale) && '积分抵扣比例应为0-100')),
    pointsDeductAmount: takesPoints && isEmpty(goods.pointsDeductAmount) && '请输入积分抵扣规则',
    pointsGiveNum: isOn(goods.pointsGiveSwitch) && isEmpty(goods.pointsGiveNum) && '请输入积分赠送数量',
    serviceTime: is(goodsType, 2) && isEmpty(serviceExp?.serviceTime) && '请输入服务时长',
    ...(is(goodsType, 2) &&
      serviceExp &&
      validateValidity(serviceExp.effectiveType, serviceExp.effectiveValue)),
    ...(is(goodsType, 3) && couponExp && validateCouponPack(couponExp)),
    ...(is(goodsType, 5) &&
      packageExp &&
      validatePackageCard(packageExp, goods.id ? before?.packageExp : null)),
    packagingAmount: is(goodsType, 20) && !isMoneyOrEmpty(goods.packagingAmount ?? 0) && '请输入正确的打包费',
    spuSpec: !isSingle && !(skus.length && selectedSpecValues(goods.spuSpec).length) && '请选择规格值',
    skus:
      !isSingle &&
      ((!priced.every(hasNonNegativePrice) && '请设置每个规格的销售价') ||
        priceProblem(priced) ||
        (!stocked.every(hasStockEntered) && '请设置每个规格的库存') ||
        stockProblem(stocked)),
  }
}

export const goodsCommissionDoubts = (goods: GoodsDraft): (string | false)[] =>
  skuCommissionDoubts(hasSpecs(goods) ? goods.skus : [goods.oneSku])

const toFlag = (value: Switch) => (isOn(value) ? 1 : 0)

/** Returns the selected values of each spec. Specs without selected values are left out. */
const selectedSpecValues = (specs: readonly SpecRow[]) =>
  specs
    .map(({ id = '', value = '', leaf }) => ({
      leaf: leaf.filter(({ checked }) => checked).map((one) => ({ id: one.id, value: one.name })),
      id,
      value,
    }))
    .filter(({ leaf }) => leaf.length)

function toServicePayload(exp: ServiceExp) {
  const service = { ...exp, isReserve: toFlag(exp.isReserve) }
  // Goods contain the service settings twice: in `serviceExp`, and as copies outside of it.
  return { ...service, serviceExp: service }
}

function toPackageCardPayload(card: PackageExp) {
  const isAllShop = toFlag(card.isAllShop)
  return {
    packageExp: {
      ...card,
      spus: filledInServices(card),
      isAllShop,
      // Only the ids and names of the shops are sent. The shop records also contain data that must not be stored with goods, e.g.
      // bank accounts.
      shopIds: card.shopIds.map(({ id, name }) => ({ id, name })),
    },
    // A card that is valid in all shops must not contain a list of shops, even if it had one before.
    shopIds: isAllShop ? undefined : card.shopIds.map(({ id }) => id),
  }
}

/** Converts the draft to the record for the back end. Doesn't change the draft, so that a failed request can be repeated. */
export function toGoodsPayload(
  draft: GoodsDraft,
  { isLeaseApp, ...place }: { tenantId?: string; isLeaseApp: boolean },
): Partial<GoodsSpu> {
  const { oneSku, spuSpec, skus, $goodsSpuShopCategoryList: path, ...fields } = deepCopy(draft)
  const { goodsType, packageExp, serviceExp } = fields
  return {
    ...fields,
    ...place,
    specType: hasSpecs(draft) ? 1 : 0,
    skus: hasSpecs(draft) ? skus : [oneSku],
    spuSpec: selectedSpecValues(spuSpec),
    shelf: toFlag(fields.shelf),
    distributionFlag: toFlag(fields.distributionFlag),
    pointsDeductSwitch: toFlag(fields.pointsDeductSwitch),
    pointsGiveSwitch: toFlag(fields.pointsGiveSwitch),
    ...(path && {
      $goodsSpuShopCategoryList: path,
      goodsSpuShopCategoryList: path.slice(-1).map(({ id }) => ({ cateId: id })),
    }),
    ...(is(goodsType, 20) && { foodType: toFlag(fields.foodType), foodType02: toFlag(fields.foodType02) }),
    ...(is(goodsType, 2) && serviceExp && toServicePayload(serviceExp)),
    ...(is(goodsType, 5) && packageExp && toPackageCardPayload(packageExp)),
    ...(isLeaseApp && !is(goodsType, 20) && { addSecondCategoryToShop: true }),
  }
}
