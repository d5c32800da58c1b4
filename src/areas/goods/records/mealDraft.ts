import { isMoneyOrEmpty } from '@/common/amounts'
import { is, isEmpty, isOn } from '@/common/codes'
import type { Code, Switch } from '@/common/codes'
import { changedRows } from '@/common/compare'
import type { FieldErrors } from '@/common/fieldErrors'
import { deepCopy } from '@/common/json'
import type { MergeRules } from '@/common/merge'
import type { GroupMealSaleTime } from '../api/saleTimes'
import type { Category } from './category'
import { priceProblem, stockProblem } from './goodsSku'
import { purchaseLimitProblem } from './goodsSpu'
import type { GoodsSku, GoodsSpu } from './goodsSpu'
import { MAX_SALE_TIMES } from './saleTime'

/** A size of a group meal with its own price, e.g. "large". */
export interface MealSku extends GoodsSku {
  valueName: string
  skuCode?: string
}

/** An extra that customers can add to a meal for an additional price. */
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

/** Fields that only group meals have. */
interface MealFields {
  skus: MealSku[]
  materials: MealAddOnGroup[]
  /** Whether the meal is only delivered together with other goods. */
  goodsInfo02?: Switch
  /** "1" if the meal is only sold on certain weekdays and at certain sale times. */
  hasSaleTime: Code
  saleDate?: Code[] | null
  /** Copies of the selected sale times, made when the meal was last saved. */
  saleTime?: { saleTimes?: GroupMealSaleTime[] | null } | null
  saleTimeFormDate?: unknown[] | null
  categoryId?: string[] | null
  /** Names of the selected categories. */
  $categoryId?: string | null
  $goodsSpuShopCategoryList?: string | null
}

type OtherGoodsFields = Omit<GoodsSpu, 'id' | 'skus'>

export type StoredMeal = OtherGoodsFields & { id: string } & {
  [Field in keyof MealFields]?: MealFields[Field] | null
}

/** Data of the group meal editor. */
export interface MealDraft extends OtherGoodsFields, MealFields {
  id?: string
  picUrls: string[]
  /** Ids of the selected weekdays, "1" (Monday) to "7". Kept even if the user switches `hasSaleTime` off. */
  days: string[]
  saleTimeIds: string[]
}

export const weekdays = ['一', '二', '三', '四', '五', '六', '日'].map((day, at) => ({
  id: String(at + 1),
  name: `星期${day}`,
}))

/**
 * Rules for merging the user's changes with changes made in the meantime, e.g. a stock that sales have reduced. Add-ons have no
 * id, so they are matched by name.
 */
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
  related: [
    ['valueName', 'salesPrice'],
    ['startSaleNum', 'maxBuyNum'],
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

/** Sets the platform category of a meal. */
export const setMealCategory = (meal: MealDraft, { id, name }: Category) =>
  Object.assign(meal, {
    ...{ categoryFirst: id, categorySecond: '', categoryThird: '', categoryId: [id], $categoryId: name },
    // Stored meals also contain the names of their categories. These names must match the new category.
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

/** Returns the add-ons of all groups. They have no id, so their names are used. */
const addOnsWithIds = (groups: readonly MealAddOnGroup[] = []) =>
  groups.flatMap(({ name, values }) => values.map((one) => ({ ...one, id: `${name} ${one.name}` })))

function addOnProblem(groups: readonly MealAddOnGroup[], before?: readonly MealAddOnGroup[]) {
  const addOns = addOnsWithIds(groups)
  const isOpen =
    groups.some((group) => !group.name) ||
    addOns.some(({ name, price, stock }) => isAnyEmpty(name, price, stock))
  return (
    (isOpen && '请完善加料信息') ||
    (!addOns.every(({ price }) => isMoneyOrEmpty(price)) && '请输入正确的加价') ||
    stockProblem(changedRows('stock', addOns, addOnsWithIds(before)))
  )
}

/**
 * Returns the sale times that the user can select for a meal. If the shop has more sale times than were loaded, the meal's own
 * sale times are added, so that they stay selectable.
 */
export function completeSaleTimeOptions(
  { saleTime }: Pick<MealDraft, 'saleTime'>,
  loadedSaleTimes: readonly GroupMealSaleTime[],
): readonly GroupMealSaleTime[] {
  if (loadedSaleTimes.length < MAX_SALE_TIMES) return loadedSaleTimes
  const own = saleTime?.saleTimes ?? []
  return [...loadedSaleTimes, ...own.filter(({ id }) => !loadedSaleTimes.some((one) => is(one.id, id!)))]
}

/** Removes a sale time from the meal after the shop has deleted it. */
export function removeSaleTime(meal: MealDraft, id: string): void {
  meal.saleTimeIds = meal.saleTimeIds.filter((one) => !is(one, id))
  const own = meal.saleTime?.saleTimes
  if (own) meal.saleTime = { ...meal.saleTime, saleTimes: own.filter((one) => !is(one.id, id)) }
}

type SaleTimes = readonly GroupMealSaleTime[] | undefined

/** Returns the sale times with the given ids. */
const selectedSaleTimes = (saleTimeIds: readonly string[], saleTimes: readonly GroupMealSaleTime[]) =>
  saleTimes.filter((saleTime) => saleTimeIds.some((id) => is(id, saleTime.id!)))

/**
 * Returns the errors of a meal in the order of the form. `shopSaleTimes` is undefined until the sale times have loaded. `before`
 * is the meal as it was when the form opened.
 */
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
    materials: addOnProblem(meal.materials, before?.materials),
    maxBuyNum: purchaseLimitProblem(meal),
    saleTime: isOn(meal.hasSaleTime) && !(meal.days.length && hasSaleTime) && '请选择销售时段',
  }
}

/**
 * Converts the draft of a meal to the record for the back end. If the shop's sale times couldn't be loaded, the meal keeps its
 * stored sale times.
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
