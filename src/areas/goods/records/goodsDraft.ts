import { isPositiveWholeNumber, isMoneyOrEmpty } from '@/common/amounts'
import { is, isEmpty, isOn } from '@/common/codes'
import type { Code, Switch } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import { deepCopy, fillMissingFields } from '@/common/json'
import { changedRows } from '@/common/merge'
import type { MergeRules } from '@/common/merge'
import type { Category } from './category'
import {
  skuCommissionDoubt,
  specCombinationKey,
  hasNonNegativePrice,
  hasStockEntered,
  priceProblem,
  stockProblem,
} from './goodsSku'
import type { SpecRow } from './goodsSpec'
import { hasSpecs, purchaseLimitProblem } from './goodsSpu'
import type { CouponExp, GoodsSku, GoodsSpu, PackageExp, ServiceExp } from './goodsSpu'

/** Goods as the editor has them: the record with all its fields, and what becomes a part of it when they are saved. */
export interface GoodsDraft extends Omit<GoodsSpu, 'id' | 'spuSpec'> {
  id?: string
  picUrls: string[]
  /** All values of each spec, the chosen ones checked. */
  spuSpec: SpecRow[]
  /** The sku of goods without specs. It waits here while they have some, and `skus` wait while they have none. */
  oneSku: GoodsSku
  /** The path to the category of the shop, once another one has been chosen. */
  $goodsSpuShopCategoryList?: Category[]
}

/** How changes go into goods that have changed meanwhile. A new sku has no id, but a combination of its own. */
export const goodsMergeRules: MergeRules = {
  keyOf: (row) => specCombinationKey(row) || row.id,
  together: [
    ['First', 'Second', 'Third'].flatMap((level) => [`category${level}`, `category${level}Name`]),
    ['effectiveType', 'effectiveValue'],
    ['cardEffectiveType', 'expiration'],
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

/** One that was stored is valid everywhere only if it says so. */
const newStoredPackageExp = (): PackageExp => ({ ...newPackageExp(), isAllShop: 0 })

const newCouponExp = (): CouponExp => ({
  couponInfos: [{ id: '', name: '', count: '' }],
  cardEffectiveType: 1,
  expiration: '',
  cardCondition: '1',
  transferRule: '1',
  cardTransfer: false,
})

/** New goods begin in the category of the shop that was open. */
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

/** Stored goods; what their kind needs and the record lacks begins as in new ones. */
export function toGoodsDraft(goods: GoodsSpu, spuSpec: SpecRow[]): GoodsDraft {
  const { goodsType, picUrls, skus } = goods
  return {
    ...goods,
    ...(is(goodsType, 2) && { serviceExp: fillMissingFields(goods.serviceExp, newServiceExp()) }),
    ...(is(goodsType, 5) && { packageExp: fillMissingFields(goods.packageExp, newStoredPackageExp()) }),
    ...(is(goodsType, 3) && { couponExp: fillMissingFields(goods.couponExp, newCouponExp()) }),
    picUrls: picUrls ?? [],
    // The sku of goods without specs is none of those that specs combine.
    skus: (hasSpecs(goods) && skus) || [],
    spuSpec,
    oneSku: deepCopy(skus?.[0] ?? { enable: '1' }),
    // The path that was chosen before has become a category.
    $goodsSpuShopCategoryList: undefined,
  }
}

/** Of a package card only the lines that are filled in count. */
const filledInServices = ({ spus }: PackageExp) => spus.filter(({ id, count }) => id && !isEmpty(count))

const validateValidity = (type: Code, value: string) => ({
  effectiveType: isEmpty(type) && '请输入有效期',
  effectiveValue:
    (is(type, 2) ? !isPositiveWholeNumber(value) : is(type, 3) && isEmpty(value)) && '请输入有效期',
})

/** `before` is how a stored card was: such a one takes -1, too, which is without limit. */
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

/** What keeps the goods from being saved, in the order in which the user is told. `before` is how the form began. */
export function validateGoods(goods: GoodsDraft, before?: GoodsDraft): FieldErrors {
  const { goodsType, oneSku, couponExp, packageExp, serviceExp, skus } = goods
  const isSingle = !hasSpecs(goods)
  // One of several sizes that becomes the only one is looked at anew.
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

export const goodsCommissionDoubt = (goods: GoodsDraft): string | false | undefined =>
  skuCommissionDoubt(hasSpecs(goods) ? goods.skus : [goods.oneSku])

const toFlag = (value: Switch) => (isOn(value) ? 1 : 0)

/** The checked values of the specs that have any. */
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
  // Older readers look for them beside the block.
  return { ...service, serviceExp: service }
}

function toPackageCardPayload(card: PackageExp) {
  const isAllShop = toFlag(card.isAllShop)
  return {
    packageExp: {
      ...card,
      spus: filledInServices(card),
      isAllShop,
      // Where shops are chosen, their records come with bank accounts and more.
      shopIds: card.shopIds.map(({ id, name }) => ({ id, name })),
    },
    // A card that is valid everywhere names no shops, also if it was for some of them before.
    shopIds: isAllShop ? undefined : card.shopIds.map(({ id }) => id),
  }
}

/** The record as the back end stores it. The draft stays as it is, so that a refused one can be sent again. */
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
