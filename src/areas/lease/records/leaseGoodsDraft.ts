import { validateAmount, commissionDoubt, isWholeNumber } from '@/common/amounts'
import { is, isEmpty, isOn } from '@/common/codes'
import type { Code } from '@/common/codes'
import { isUnchanged } from '@/common/compare'
import type { FieldErrors } from '@/common/fieldErrors'
import { deepCopy, fillMissingFields } from '@/common/json'
import type { MergeRules } from '@/common/merge'
import type { LeaseGoodsReply, LeaseGoodsPayload } from '../api/rent'
import type { LeaseGoods, LeasePackage } from './leaseGoods'
import { hasRent, hasFixedPackages } from './leaseTerms'

/** Data of the lease goods editor. */
export interface LeaseGoodsDraft {
  goods: LeaseGoods
  pictures: string[]
  /** Payment type of all packages. 1: everything at once, 2: before each period. */
  payType: Code
  /**
   * The predefined packages. `customPackages` contains the packages defined by the shop. Both lists are kept while the user
   * switches between them, but only the selected list is saved.
   */
  fixedPackages: LeasePackage[]
  customPackages: LeasePackage[]
  /** Stored packages without a rent. Unless the user enters a rent, they are saved with their original visibility (`if_show`). */
  unpriced: readonly LeasePackage[]
}

/** Rules for merging the user's changes with changes that a colleague has saved in the meantime. */
export const leaseGoodsMergeRules: MergeRules = {
  keyOf: ({ sku }) => sku,
  together: [
    ['period', 'period_str', 'actual_period_fee'],
    ['period_num', 'period_fee'],
    ['buyout_fee', 'buyout_type'],
    ['cash_need', 'cash', 'cash_free'],
  ],
}

/** Hours in each predefined rental package. 0 for the package with a price per kilometre (公里). */
const fixedPeriods = { 包年: 8760, 包月: 720, 包天: 24, 半天: 12, 包周: 168, 按台班: 8, 半台班: 4, 公里: 0 }

export const newLeasePackage = (packageName = '', duration = ''): LeasePackage => ({
  ...{ sku: packageName, period_num: duration, period_fee: '', income_base: '' },
  pay_type: 1,
  if_show: 1,
})

const newFixedPackages = () =>
  Object.entries(fixedPeriods).map(([sku, hours]) => newLeasePackage(sku, String(hours)))

const newLeaseGoodsFields = (): LeaseGoods => ({
  ...{ goods_name: '', cate_id: '', sort_order: '', shop_id: '', shop_cate_id: '', freight_template_id: '' },
  ...{ brand: '', product_id: '', spu: '', group_id: '', brief: '', description: '' },
  ...{ period: 1, period_str: '小时', actual_period_fee: '', rent_type: 4 },
  ...{ cash_need: 1, cash: '', cash_free: 1 },
  ...{ expire_remind: '', renewal_type: 1 },
  ...{ buyout_fee: '', buyout_type: 1 },
  ...{ flow_control: false, cost_type: 0, if_show: 1 },
})

export const newLeaseGoods = (goodsType: Code, isVehicleRental: boolean): LeaseGoodsDraft => ({
  goods: { ...newLeaseGoodsFields(), goodsType, cost_type: isVehicleRental ? 1 : 0 },
  pictures: [],
  payType: 1,
  fixedPackages: newFixedPackages(),
  customPackages: [newLeasePackage()],
  unpriced: [],
})

/** Switches on a package without a rent, so that the user only has to enter a rent to offer it. */
const enableIfUnpriced = (one: LeasePackage): LeasePackage => (hasRent(one) ? one : { ...one, if_show: 1 })

/** Converts stored goods to a draft. Returns null if the goods don't exist. */
export function toLeaseGoodsDraft(
  { goods, goods_image, goods_spec }: LeaseGoodsReply,
  isVehicleRental: boolean,
): LeaseGoodsDraft | null {
  if (!goods) return null
  const stored = goods_spec?.length ? goods_spec : undefined
  const packages = isVehicleRental ? stored : stored?.map(enableIfUnpriced)
  return {
    goods: fillMissingFields(goods, newLeaseGoodsFields()),
    pictures: (goods_image ?? []).map(({ image_url }) => image_url).filter(Boolean),
    payType: packages?.[0]?.pay_type ?? 1,
    fixedPackages: (hasFixedPackages(goods) && packages) || newFixedPackages(),
    customPackages: (!hasFixedPackages(goods) && packages) || [newLeasePackage()],
    unpriced: stored?.filter((one) => !hasRent(one)) ?? [],
  }
}

/** Returns the packages that are saved: either the predefined packages or the packages defined by the shop. */
const activePackages = ({ goods, fixedPackages, customPackages }: LeaseGoodsDraft) =>
  hasFixedPackages(goods) ? fixedPackages : customPackages

/**
 * Returns the errors of the packages. At least one predefined package must have a rent and be switched on. If the shop defines
 * its own packages, the first one must be complete.
 */
export function validateLeasePackages(draft: LeaseGoodsDraft, before?: LeaseGoodsDraft): FieldErrors {
  const isOfKind = before && hasFixedPackages(before.goods) === hasFixedPackages(draft.goods)
  const stored = isOfKind && before.goods.goods_id ? activePackages(before) : undefined
  const missing = activePackages(draft).flatMap((one, at) => {
    if (stored?.some((was) => isUnchanged(was, one))) return []
    const needed = (text: string) => !at && !hasFixedPackages(draft.goods) && text
    return Object.entries({
      sku: isEmpty(one.sku) && needed('请输入租赁套餐规格'),
      period_num: isEmpty(one.period_num)
        ? needed('请输入租赁套餐周期')
        : !isWholeNumber(one.period_num) && '请输入租赁套餐周期',
      period_fee: validateAmount(one.period_fee) || (!hasRent(one) && needed('请输入租赁套餐费用')),
      income_base: validateAmount(one.income_base, needed('请输入租赁套餐分佣基数')),
    }).map(([field, reason]) => [`packages.${at}.${field}`, reason] as const)
  })
  const isOffered = (one: LeasePackage) => hasRent(one) && isOn(one.if_show)
  const isClosed =
    hasFixedPackages(draft.goods) &&
    !draft.fixedPackages.some(isOffered) &&
    (!stored || stored.some(isOffered))
  return {
    actual_period_fee: validateAmount(draft.goods.actual_period_fee, '请输入套餐单位价格'),
    'packages.0.if_show': isClosed && '请至少填写一个套餐的租金并开启',
    ...Object.fromEntries(missing),
  }
}

/** Returns the errors of lease goods, in the order of the form. Vehicles have no lease terms, so their terms aren't checked. */
export function validateLeaseGoods(
  draft: LeaseGoodsDraft,
  isVehicleRental: boolean,
  before?: LeaseGoodsDraft,
): FieldErrors {
  const { goods, pictures } = draft
  const missing = {
    pictures: !pictures.length && '请上传商品图片',
    goods_name: !goods.goods_name && '请输入商品名称',
    cate_id: isEmpty(goods.cate_id) && '请选择商品分类',
  }
  if (isVehicleRental) return missing
  return {
    ...missing,
    rent_type: isEmpty(goods.rent_type) && '请选择租赁计算模式',
    shop_id: isEmpty(goods.shop_id) && '请选择店铺',
    cash: is(goods.cash_need, 1) && validateAmount(goods.cash, '请输入设备押金'),
    expire_remind: !isWholeNumber(goods.expire_remind) && '请输入续租提醒天数',
    ...validateLeasePackages(draft, before),
    buyout_fee: validateAmount(goods.buyout_fee),
  }
}

/**
 * Returns a warning for each package whose amount for calculating a commission is much higher than its rent. That is probably a
 * typing error.
 */
export const leaseCommissionDoubts = (draft: LeaseGoodsDraft): (string | false)[] =>
  activePackages(draft)
    .filter(hasRent)
    .map(({ income_base, period_fee }) => commissionDoubt(income_base, period_fee))

/** Converts the draft to the record for the back end. New goods go on sale immediately, stored goods keep their sale status. */
export function toLeaseGoodsPayload(
  draft: LeaseGoodsDraft,
  shop_id: string,
  isVehicleRental: boolean,
): LeaseGoodsPayload {
  const isOfferedFree = ({ sku }: LeasePackage) =>
    draft.unpriced.find((one) => one.sku === sku)?.if_show ?? false
  const packages = activePackages(draft).map((one) => ({
    ...one,
    pay_type: draft.payType,
    // Without a rent, new packages are hidden and stored packages keep their visibility. Vehicles don't need a rent.
    if_show: isVehicleRental || hasRent(one) ? one.if_show : isOfferedFree(one),
  }))
  return {
    ...deepCopy(draft.goods),
    shop_id,
    image_urls: draft.pictures.join(','),
    goods_spec: JSON.stringify(packages),
  }
}
