import { isMoneyOrEmpty } from '@/common/amounts'
import { is, isEmpty, isOn } from '@/common/codes'
import type { Code, Switch } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import { deepCopy } from '@/common/json'
import { changedRows } from '@/common/merge'
import type { MergeRules } from '@/common/merge'
import type { GroupMealSaleTime } from '../api/saleTimes'
import type { Category } from './category'
import { priceProblem, stockProblem } from './goodsSku'
import { purchaseLimitProblem } from './goodsSpu'
import type { GoodsSku, GoodsSpu } from './goodsSpu'
import { completeSaleTimeOptions } from './saleTime'

/** One size of a group meal, with its price. */
export interface MealSku extends GoodsSku {
  valueName: string
  skuCode?: string
}

/** What can be had with a meal, for an extra price. */
interface MealAddOn {
  name: string
  price: Code
  stock: Code
  enable: Code
}

export interface MealAddOnGroup {
  name: string
  values: MealAddOn[]
}

/** What group meals have beside the fields of other goods. */
interface MealFields {
  skus: MealSku[]
  materials: MealAddOnGroup[]
  /** Isn't delivered when it is ordered alone. */
  goodsInfo02?: Switch
  /** "1" for a meal that is sold on some weekdays only, at some of the sale times. */
  hasSaleTime: Code
  saleDate?: Code[] | null
  /** Copies of the chosen sale times, as they were when the meal was saved. */
  saleTime?: { saleTimes?: GroupMealSaleTime[] | null } | null
  saleTimeFormDate?: unknown[] | null
  categoryId?: string[] | null
  /** The names of the chosen categories. */
  $categoryId?: string | null
  $goodsSpuShopCategoryList?: string | null
}

type OtherGoodsFields = Omit<GoodsSpu, 'id' | 'skus'>

export type StoredMeal = OtherGoodsFields & { id: string } & {
  [Field in keyof MealFields]?: MealFields[Field] | null
}

/** A group meal as its editor has it. */
export interface MealDraft extends OtherGoodsFields, MealFields {
  id?: string
  picUrls: string[]
  /** What is ticked. It waits here while the meal is sold at any time. */
  days: string[]
  saleTimeIds: string[]
}

export const weekdays = ['一', '二', '三', '四', '五', '六', '日'].map((day, at) => ({
  id: String(at + 1),
  name: `星期${day}`,
}))

/** How changes go into a meal that is being sold meanwhile. Add-ons have no ids, but their names. */
export const mealMergeRules: MergeRules = {
  keyOf: ({ id, name }) => id || name,
  together: [
    [
      'categoryId',
      '$categoryId',
      ...['First', 'Second', 'Third'].flatMap((one) => [`category${one}`, `category${one}Name`]),
    ],
    ['goodsSpuShopCategoryList', '$goodsSpuShopCategoryList'],
  ],
}

export const newMealSku = (): MealSku => ({ valueName: '', salesPrice: '', stock: '', enable: '1' })

export const newMealAddOn = (): MealAddOn => ({ name: '', price: '', stock: '', enable: '1' })

export const newMeal = (shopId: string): MealDraft => ({
  goodsType: '20',
  subGoodsType: '1',
  shopId,
  name: '',
  picUrls: [],
  goodsSpuShopCategoryList: [],
  skus: [{ ...newMealSku(), skuCode: '' }],
  shelf: '1',
  materials: [],
  hasSaleTime: '0',
  saleTime: { saleTimes: [] },
  saleTimeFormDate: [],
  description: '',
  days: [],
  saleTimeIds: [],
})

export const toMealDraft = (meal: StoredMeal): MealDraft => ({
  ...meal,
  picUrls: meal.picUrls ?? [],
  skus: meal.skus ?? [],
  materials: (meal.materials ?? []).map((group) => ({ ...group, values: group.values ?? [] })),
  hasSaleTime: meal.hasSaleTime ?? '0',
  days: weekdays.map(({ id }) => id).filter((day) => meal.saleDate?.some((one) => is(one, day))),
  saleTimeIds: (meal.saleTime?.saleTimes ?? []).map(({ id }) => String(id)),
})

/** Puts a meal into a category of the platform. */
export const setMealCategory = (meal: MealDraft, { id, name }: Category) =>
  Object.assign(meal, {
    ...{ categoryFirst: id, categorySecond: '', categoryThird: '', categoryId: [id], $categoryId: name },
    // Stored goods carry the names beside the ids.
    ...('categoryFirstName' in meal && {
      ...{ categoryFirstName: name, categorySecondName: '', categoryThirdName: '' },
    }),
  })

const isAnyEmpty = (...values: unknown[]) => values.some(isEmpty)

function skuProblem(skus: readonly MealSku[], before?: readonly MealSku[]) {
  const isOpen = skus.some(({ valueName, salesPrice, stock }) => isAnyEmpty(valueName, salesPrice, stock))
  return (
    ((!skus.length || isOpen) && '请完善规格信息') ||
    priceProblem(changedRows('salesPrice', skus, before)) ||
    stockProblem(changedRows('stock', skus, before))
  )
}

function addOnProblem(groups: readonly MealAddOnGroup[]) {
  const addOns = groups.flatMap(({ values }) => values)
  const isOpen =
    groups.some((group) => !group.name) ||
    addOns.some(({ name, price, stock }) => isAnyEmpty(name, price, stock))
  return (
    (isOpen && '请完善加料信息') ||
    (!addOns.every(({ price }) => isMoneyOrEmpty(price)) && '请输入正确的加价') ||
    stockProblem(addOns)
  )
}

type SaleTimes = readonly GroupMealSaleTime[] | undefined

/** The ticked ones among the sale times that the meal can have. */
const selectedSaleTimes = (saleTimeIds: readonly string[], saleTimes: readonly GroupMealSaleTime[]) =>
  saleTimes.filter((saleTime) => saleTimeIds.some((id) => is(id, saleTime.id!)))

/** Errors appear in the order of the form. `shopSaleTimes` is undefined until loaded, `before` is the form as it was opened. */
export function validateMeal(meal: MealDraft, shopSaleTimes: SaleTimes, before?: MealDraft): FieldErrors {
  const hasSaleTime =
    (shopSaleTimes
      ? selectedSaleTimes(meal.saleTimeIds, completeSaleTimeOptions(meal, shopSaleTimes))
      : meal.saleTimeIds
    ).length > 0
  return {
    name: !meal.name && '请输入商品标题',
    picUrls: !meal.picUrls.length && '请选择商品主图',
    categoryFirst: !meal.categoryFirst && '请选择商品分类',
    skus: skuProblem(meal.skus, before?.skus),
    materials: addOnProblem(meal.materials),
    maxBuyNum: purchaseLimitProblem(meal),
    saleTime: isOn(meal.hasSaleTime) && !(meal.days.length && hasSaleTime) && '请选择销售时段',
  }
}

/**
 * Returns the record for the back end, with copies of the selected sale times. If the shop's sale times could not be loaded, the
 * meal keeps the stored ones.
 */
export function toMealPayload(
  draft: MealDraft,
  saleTimesToSelectFrom: SaleTimes,
): Omit<MealDraft, 'days' | 'saleTimeIds'> {
  const { days, saleTimeIds, ...meal } = deepCopy(draft)
  if (!isOn(meal.hasSaleTime)) return meal
  const saleTimes =
    saleTimesToSelectFrom &&
    selectedSaleTimes(saleTimeIds, completeSaleTimeOptions(meal, saleTimesToSelectFrom)).map((saleTime) => ({
      ...saleTime,
      isChoose: '1' as const,
      checked: true,
    }))
  return { ...meal, saleDate: days, ...(saleTimes && { saleTime: { ...meal.saleTime, saleTimes } }) }
}
