import { validateAmount, commissionDoubt, isWholeNumber } from '@/common/amounts'
import { is, isEmpty, isOn } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import { deepCopy, fillMissingFields } from '@/common/json'
import { isUnchanged } from '@/common/merge'
import type { MergeRules } from '@/common/merge'
import type { LeaseGoodsReply, LeaseGoodsPayload } from '../api/rent'
import type { LeaseGoods, LeasePackage } from './leaseGoods'
import { hasRent, hasFixedPackages } from './leaseTerms'

/** Goods to be let, as their editor holds them. */
export interface LeaseGoodsDraft {
  goods: LeaseGoods
  pictures: string[]
  /** How customers pay for every package. */
  payType: Code
  /** Both lists stay while the user changes his mind: the goods' `rent_type` says which one counts. */
  fixedPackages: LeasePackage[]
  customPackages: LeasePackage[]
  /** Packages that were stored without a rent, as they came. */
  unpriced: readonly LeasePackage[]
}

/** How the changes of two colleagues come together. */
export const leaseGoodsMergeRules: MergeRules = {
  keyOf: ({ sku }) => sku,
  together: [
    ['period', 'period_str', 'actual_period_fee'],
    ['cash_need', 'cash', 'cash_free'],
  ],
}

/** By their names, in hours. */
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

/** A package that has no rent is offered as soon as it gets one. */
const enableIfUnpriced = (one: LeasePackage): LeasePackage => (hasRent(one) ? one : { ...one, if_show: 1 })

/** Stored goods; nothing if the back end has none. */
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

/** Those that are shown and saved. */
const activePackages = ({ goods, fixedPackages, customPackages }: LeaseGoodsDraft) =>
  hasFixedPackages(goods) ? fixedPackages : customPackages

/** What the packages lack. Of a shop's own ones the first has to be complete, of the fixed ones any has to be offered. */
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

/** What keeps the goods from being saved, in the order in which the user is told. Vehicles are let without terms. */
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

/** What may be a slip in the packages. */
export const leaseCommissionDoubt = (draft: LeaseGoodsDraft): string | false | undefined =>
  activePackages(draft)
    .filter(hasRent)
    .map(({ income_base, period_fee }) => commissionDoubt(income_base, period_fee))
    .find(Boolean)

/** As the back end stores them. New ones are on sale at once, stored ones only if they were. */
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
    // Vehicles have no rents, and are offered without. So may be what another back office has stored.
    if_show: isVehicleRental || hasRent(one) ? one.if_show : isOfferedFree(one),
  }))
  return {
    ...deepCopy(draft.goods),
    shop_id,
    image_urls: draft.pictures.join(','),
    goods_spec: JSON.stringify(packages),
  }
}
