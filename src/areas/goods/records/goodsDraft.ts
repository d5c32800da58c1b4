import { isEmpty, isOn } from '@/common/codes'
import type { Switch } from '@/common/codes'
import { copyOf } from '@/common/json'
import type { Category } from './category'
import { hasSpecs } from './goodsSpu'
import type { CouponExp, GoodsSku, GoodsSpu, PackageExp, ServiceExp } from './goodsSpu'
import type { SpecRow } from '../handover'

/** Goods as the editor has them: the record with all its fields, and what becomes a part of it when they are saved. */
export interface GoodsDraft extends Omit<GoodsSpu, 'id' | 'spuSpec'> {
  id?: string
  picUrls: string[]
  /** All values of each spec, the chosen ones checked. */
  spuSpec: SpecRow[]
  /** The price of goods without specs. It waits here while they have some. */
  oneSku: GoodsSku
  /** The path to the category of the shop, once another one has been chosen. */
  $goodsSpuShopCategoryList?: Category[]
}

const forGood = { effectiveType: '1', effectiveValue: '' } as const

const newServiceExp = (): ServiceExp => ({
  ...forGood,
  serviceTime: '',
  isReserve: 0,
  consumablesIds: [],
})

const newPackageExp = (): PackageExp => ({
  ...forGood,
  spus: [{ id: '', count: '' }],
  isAllShop: '1',
  shopIds: [],
})

const newCouponExp = (): CouponExp => ({
  couponInfos: [{ id: '', name: '', count: '' }],
  cardEffectiveType: 1,
  expiration: '',
  cardCondition: '1',
  transferRule: '1',
  cardTransfer: false,
})

export const newGoods = (goodsType: string | number): GoodsDraft => ({
  goodsType,
  name: '',
  shelf: 1,
  specType: 0,
  picUrls: [],
  description: '',
  sellPoint: '',
  goodsUnit: '',
  sort: '',
  goodsSpuShopCategoryList: [],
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
export function draftOf(goods: GoodsSpu, spuSpec: SpecRow[]): GoodsDraft {
  const kind = Number(goods.goodsType)
  return {
    ...goods,
    ...(kind === 2 && { serviceExp: { ...newServiceExp(), ...goods.serviceExp } }),
    ...(kind === 5 && { packageExp: { ...newPackageExp(), ...goods.packageExp } }),
    ...(kind === 3 && { couponExp: { ...newCouponExp(), ...goods.couponExp } }),
    picUrls: goods.picUrls ?? [],
    skus: goods.skus ?? [],
    spuSpec,
    oneSku: goods.skus?.[0] ?? { enable: '1' },
  }
}

/** Of a package card only the lines that are filled in count. */
const servicesIn = ({ spus }: PackageExp) => spus.filter(({ id, count }) => id && !isEmpty(count))

/** What keeps the goods from being saved, in the user's words: the first that the form shows. */
export function problemOf(goods: GoodsDraft): string | undefined {
  const { goodsType, oneSku, packageExp, serviceExp } = goods
  const kind = Number(goodsType)
  const isSingle = !hasSpecs(goods)
  const checks: [isWrong: unknown, problem: string][] = [
    [!goods.name, '请输入商品名称'],
    [!goods.picUrls.length, '请选择商品主图'],
    [isSingle && (isEmpty(oneSku.salesPrice) || !(Number(oneSku.salesPrice) >= 0)), '销售价不能小于0'],
    [isSingle && isEmpty(oneSku.stock), '请输入商品库存'],
    [isEmpty(goods.startSaleNum), '请输入起售数量'],
    [isOn(goods.pointsDeductSwitch) && isEmpty(goods.pointsDeductScale), '请输入积分抵扣比例'],
    [isOn(goods.pointsDeductSwitch) && isEmpty(goods.pointsDeductAmount), '请输入积分抵扣规则'],
    [isOn(goods.pointsGiveSwitch) && isEmpty(goods.pointsGiveNum), '请输入积分赠送数量'],
    [kind === 2 && isEmpty(serviceExp?.serviceTime), '请输入服务时长'],
  ]
  if (kind === 5 && packageExp)
    checks.push(
      [!servicesIn(packageExp).length, '请选择服务商品'],
      [String(packageExp.effectiveType) !== '1' && isEmpty(packageExp.effectiveValue), '请输入有效期'],
      [!isOn(packageExp.isAllShop) && !packageExp.shopIds.length, '请选择店铺'],
    )
  checks.push([!isSingle && !goods.skus.length, '请选择规格值'])
  return checks.find(([isWrong]) => isWrong)?.[1]
}

const flag = (value: Switch) => (isOn(value) ? 1 : 0)

/** The checked values of the specs that have any. */
const chosenIn = (specs: readonly SpecRow[]) =>
  specs
    .map(({ id = '', value = '', leaf }) => ({
      leaf: leaf.filter(({ checked }) => checked).map((one) => ({ id: one.id, value: one.name })),
      id,
      value,
    }))
    .filter(({ leaf }) => leaf.length)

/** The record as the back end stores it. The draft stays as it is, so that a refused one can be sent again. */
export function goodsToSave(
  draft: GoodsDraft,
  { isLease, ...place }: { shopId?: string; tenantId?: string; isLease: boolean },
): Partial<GoodsSpu> {
  const { oneSku, spuSpec, ...fields } = copyOf(draft)
  const { serviceExp, packageExp, $goodsSpuShopCategoryList: chosen } = fields
  const kind = Number(fields.goodsType)
  const goods = {
    ...fields,
    ...place,
    specType: hasSpecs(fields) ? 1 : 0,
    skus: hasSpecs(fields) ? fields.skus : [oneSku],
    spuSpec: chosenIn(spuSpec),
    shelf: flag(fields.shelf),
    distributionFlag: flag(fields.distributionFlag),
    pointsDeductSwitch: flag(fields.pointsDeductSwitch),
    pointsGiveSwitch: flag(fields.pointsGiveSwitch),
    ...(chosen && { goodsSpuShopCategoryList: chosen.slice(-1).map(({ id }) => ({ cateId: id })) }),
  }
  if (kind === 20) return { ...goods, foodType: flag(fields.foodType), foodType02: flag(fields.foodType02) }
  if (isLease) Object.assign(goods, { addSecondCategoryToShop: true })
  if (kind === 2 && serviceExp) {
    const service = { ...serviceExp, isReserve: flag(serviceExp.isReserve) }
    // Older readers look for them beside the block.
    Object.assign(goods, service, { serviceExp: service })
  }
  if (kind === 5 && packageExp) {
    const isAllShop = flag(packageExp.isAllShop)
    Object.assign(goods, {
      packageExp: { ...packageExp, spus: servicesIn(packageExp), isAllShop },
      ...(!isAllShop && { shopIds: packageExp.shopIds.map(({ id }) => id) }),
    })
  }
  return goods
}
