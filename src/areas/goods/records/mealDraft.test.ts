import { describe, expect, test } from 'vitest'
import { mergeChanges } from '@/common/merge'
import type { GroupMealSaleTime } from '../api/saleTimes'
import {
  completeSaleTimeOptions,
  mealMergeRules,
  newMeal,
  removeSaleTime,
  setMealCategory,
  toMealDraft,
  toMealPayload,
  validateMeal,
} from './mealDraft'
import type { MealDraft, StoredMeal } from './mealDraft'
import { MAX_SALE_TIMES } from './saleTime'

const saleTime = (id: string, name = id): GroupMealSaleTime => ({
  id,
  name,
  type: '1',
  beginTime: '10:00:00',
  canDeliverableTime: '11:00:00-13:00:00',
  endTime: '11:30:00',
  isChoose: '0',
})
const saleTimes = [
  saleTime('1889954000000000001'),
  saleTime('1889954000000000002'),
  saleTime('1889954000000000003'),
]
const [first, second] = saleTimes.map(({ id }) => id!) as [string, string]

const egg = { name: '荷包蛋', price: '2', stock: '30', enable: '1' }
const complete = (): MealDraft => ({
  ...newMeal('7'),
  name: '工作餐',
  picUrls: ['/a.png'],
  categoryFirst: '5',
  skus: [{ valueName: '标准份', salesPrice: '32', stock: '100', enable: '1' }],
})

test.each<[string, Partial<MealDraft>, string?]>([
  ['all required fields', {}],
  ['no title', { name: '' }, '请输入商品标题'],
  ['no picture', { picUrls: [] }, '请选择商品主图'],
  ['no category', { categoryFirst: undefined }, '请选择商品分类'],
  ['no size', { skus: [] }, '请完善规格信息'],
  ['a size without a name', { skus: [{ valueName: '', salesPrice: '1', stock: '1' }] }, '请完善规格信息'],
  ['a size with the price 0', { skus: [{ valueName: '小', salesPrice: '0', stock: '1' }] }],
  ['a sold-out size', { skus: [{ valueName: '小', salesPrice: '9', stock: 0 }] }],
  ['a negative price', { skus: [{ valueName: '小', salesPrice: '-9', stock: 1 }] }, '销售价不能小于0'],
  ['an empty group of add-ons', { materials: [{ name: '饮料', values: [] }] }],
  ['a group of add-ons without a name', { materials: [{ name: '', values: [egg] }] }, '请完善加料信息'],
  ['an add-on with the price 0', { materials: [{ name: '加料', values: [{ ...egg, price: '0' }] }] }],
  [
    'an add-on without a stock',
    { materials: [{ name: '加料', values: [egg, { ...egg, stock: '' }] }] },
    '请完善加料信息',
  ],
  [
    'an add-on with an invalid price',
    { materials: [{ name: '加料', values: [{ ...egg, price: '两元' }] }] },
    '请输入正确的加价',
  ],
  [
    'an add-on with an invalid stock',
    { materials: [{ name: '加料', values: [{ ...egg, stock: '10.5' }] }] },
    '请输入正确的库存',
  ],
  [
    'a minimum quantity above the maximum',
    { startSaleNum: '20', maxBuyNum: '10' },
    '最大购买数不能小于起售数量',
  ],
  ['weekdays but no sale time', { hasSaleTime: '1', days: ['1'] }, '请选择销售时段'],
  ['a sale time but no weekdays', { hasSaleTime: '1', saleTimeIds: [first] }, '请选择销售时段'],
  ['a deleted sale time', { hasSaleTime: '1', days: ['1'], saleTimeIds: ['9'] }, '请选择销售时段'],
  ['weekdays and a sale time', { hasSaleTime: 1, days: ['1'], saleTimeIds: [first] }],
])('validates a group meal with %s', (_, fields, reason) => {
  const reasons = Object.values(validateMeal({ ...complete(), ...fields }, saleTimes)).filter(Boolean)
  expect(reasons).toEqual(reason ? [reason] : [])
})

describe('group meals', () => {
  const stored: StoredMeal = {
    id: '1889954000000000057',
    name: '茶歇',
    skus: [{ id: '3', valueName: '标准份', salesPrice: '26', stock: 0, enable: '1' }],
    materials: [{ name: '加料', values: [egg] }],
    hasSaleTime: '1',
    saleDate: [1, '5'],
    saleTime: { saleTimes: [{ ...saleTime(second, '旧名'), isChoose: '1' }] },
    shopId: '7',
    categoryFirst: '5',
    categoryFirstName: '餐饮',
    categorySecond: '51',
    categorySecondName: '团餐',
  }

  test('saves a group meal with the latest data of its sale times', () => {
    const draft = { ...toMealDraft(stored), saleTimeIds: [second, first, '9'] }
    expect(toMealPayload(draft, saleTimes)).toEqual({
      ...stored,
      picUrls: [],
      saleDate: ['1', '5'],
      saleTime: { saleTimes: saleTimes.slice(0, 2).map((one) => ({ ...one, isChoose: '1', checked: true })) },
    })
  })

  test.each([
    ["the shop's sale times could not be loaded", {}, undefined],
    ['the user allows orders at any time', { hasSaleTime: '0', days: [], saleTimeIds: [] }, saleTimes],
  ])('keeps the stored sale times of a group meal if %s', (_, fields, known) => {
    const { saleTime } = toMealPayload({ ...toMealDraft(stored), ...fields }, known)
    expect(saleTime).toEqual(stored.saleTime)
  })

  test('keeps the sale time of a group meal if the loaded list of sale times is incomplete', () => {
    const first = Array.from({ length: MAX_SALE_TIMES }, (_, at) => saleTime(String(at + 1)))
    const timesOf = (draft: MealDraft) => toMealPayload(draft, first).saleTime?.saleTimes?.map(({ id }) => id)
    const draft = toMealDraft(stored)
    expect(validateMeal(draft, first).saleTime).toBe(false)
    expect(timesOf(draft)).toEqual([second])
    expect(timesOf({ ...draft, saleTimeIds: ['7'] })).toEqual(['7'])
    removeSaleTime(draft, second)
    expect(completeSaleTimeOptions(draft, first)).toEqual(first)
  })

  test('replaces the old category names when the user changes the category of a group meal', () => {
    expect(setMealCategory(toMealDraft(stored), { id: '8', name: '酒水' })).toMatchObject({
      ...{
        categoryFirst: '8',
        categorySecond: '',
        categoryThird: '',
        categoryId: ['8'],
        $categoryId: '酒水',
      },
      ...{ categoryFirstName: '酒水', categorySecondName: '', categoryThirdName: '' },
    })
  })

  test("accepts an invalid stock of add-ons that the user hasn't changed", () => {
    const before = { ...complete(), materials: [{ name: '加料', values: [{ ...egg, stock: '10.5' }] }] }
    expect(validateMeal({ ...before, name: '晚餐' }, saleTimes, before).materials).toBe(false)
  })

  test("doesn't overwrite the stock of add-ons that were sold while the user edited the group meal", () => {
    const read = toMealDraft(stored)
    const made = { ...read, materials: [{ name: '加料', values: [{ ...egg, price: '3' }] }] }
    const now = { ...read, materials: [{ name: '加料', values: [{ ...egg, stock: '12' }] }] }
    const [group] = mergeChanges(read, made, now, mealMergeRules).materials
    expect(group!.values).toEqual([{ ...egg, price: '3', stock: '12' }])
  })
})
