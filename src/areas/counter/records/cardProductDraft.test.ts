import { expect, test } from 'vitest'
import {
  toCardProductPayload,
  cardBalanceDoubt,
  toCardProductDraft,
  validateCardProduct,
  newCardProduct,
} from './cardProductDraft'
import type { CardProductDraft } from './cardProductDraft'
import type { CardProduct } from './memberCard'
import type { RightGroup } from './rights'

const definitions = ([1, 2, 3, 4] as const).map((type) => ({ id: `d${type}`, type }))

/** Builds the benefits of a card without the fields that only responses contain (names and `giveType`). */
const groups = (forGoods: object[]): RightGroup[] => [
  { id: 'd1', risType: 1, rights: [{ rightId: '11', num: 2, discount: null, discountType: null }] },
  { id: 'd2', risType: 2, rights: [{ num: 50 }] },
  { id: 'd3', risType: 3, rights: [{ rightId: '31', num: -1, discount: null, discountType: null }] },
  { id: 'd4', risType: 4, rights: forGoods },
]
const answered = (stored: RightGroup[], giveType?: number) =>
  stored.map((group) => ({
    ...group,
    giveType: group.risType === 4 ? giveType : 1,
    rights: group.rights?.map((right) => ({ ...right, rightName: '名称' })),
  }))

const forAll = { rightId: -1, num: null, discount: 9.5, serviceGoodsDiscount: 9 }
const forOne = { rightId: '41', num: null, discount: 88, discountType: 2 }

const stored = {
  id: '1',
  shopId: 's',
  tenantId: 't',
  status: 1,
  name: '储值卡',
  cardType: 1,
  icon: 'a.png',
  amount: 500,
  balance: 500,
  giveAmount: 50,
  effectiveType: 1,
  effectiveValue: '-1',
  effectiveDate: '',
  onlineBuy: 1,
  scope: 2,
  num: '-1',
  distributionFlag: 'false',
  distributionId: '',
  distributionName: '',
  commissionBase: null,
  descrition: '',
  sort: 3,
} satisfies CardProduct & { tenantId: string }

const shared = { distributionFlag: 'true', distributionId: 'r', distributionName: '规则' }
const untilDay = { effectiveType: 3, effectiveValue: '2027-01-31', effectiveDate: '2027-01-31' }

test.each<[string, Partial<CardProduct>, RightGroup[]]>([
  ['with a discount for all goods', {}, groups([forAll])],
  ['with discounts for some goods', { num: '20' }, groups([forOne, { ...forOne, rightId: '42' }])],
  ['valid for some days', { effectiveType: 2, effectiveValue: '30' }, groups([])],
  ['valid until a date', untilDay, groups([])],
  ['with a commission rule', shared, groups([])],
  ['with a disabled commission rule', { distributionName: '规则' }, groups([])],
  ['for a number of uses', { cardType: 3, giveAmount: 0 }, [groups([])[2]!]],
])('keeps all data of a card product %s if the user saves it without changes', (_, fields, ris) => {
  for (const giveType of [3, undefined]) {
    const draft = toCardProductDraft({ ...stored, ...fields, ris: answered(ris, giveType) })
    expect(toCardProductPayload(draft, definitions)).toEqual({ ...stored, ...fields, ris })
  }
})

/** Changes a card product in the form and returns the data that would be saved. */
const turned = (card: CardProduct, change: (draft: CardProductDraft) => void) => {
  const draft = toCardProductDraft(card)
  change(draft)
  return toCardProductPayload(draft, definitions)
}

test.each<[string, Partial<CardProduct>, (draft: CardProductDraft) => void, Partial<CardProduct>]>([
  [
    'validity in days',
    {},
    (card) => Object.assign(card, { effectiveType: 2, effectiveValue: '7' }),
    { effectiveType: 2, effectiveValue: '7' },
  ],
  [
    'unlimited validity instead of an end date',
    untilDay,
    (card) => (card.effectiveType = 1),
    { effectiveType: 1, effectiveValue: '-1', effectiveDate: '' },
  ],
  ['a maximum number of cards', {}, (card) => Object.assign(card, { isLimited: 1, num: '5' }), { num: '5' }],
  ['an unlimited number of cards', { num: 20 }, (card) => (card.isLimited = 0), { num: '-1' }],
  [
    'the commission rule switched off',
    shared,
    (card) => (card.distributionFlag = 'false'),
    { distributionFlag: 'false', distributionId: '' },
  ],
])('saves a card product with %s', (_, before, change, after) => {
  const card = { ...stored, ...before, ris: groups([forAll]) }
  expect(turned(card, change)).toEqual({ ...card, ...after })
})

test('switches the discount of a card product between all goods and single goods', () => {
  const discountsOf = (change: (draft: CardProductDraft) => void, rights: object[]) =>
    turned({ ...stored, ris: groups(rights) }, change).ris![3]!.rights
  expect(discountsOf((card) => (card.rights.discounts.discountFor = 1), [forAll])).toEqual([])
  for (const discount of [0, '0', ''])
    expect(
      discountsOf(
        ({ rights: { discounts } }) =>
          Object.assign(discounts, { discountFor: 0, forAll: { ...discounts.forAll, discount } }),
        [forOne],
      ),
    ).toEqual([{ rightId: -1, num: null, discount: 10 }])
  expect(
    discountsOf((card) => card.rights.discounts.goods.push({ value: '42', name: '苹果' }), [forOne]),
  ).toEqual([forOne, { rightId: '42', num: null, discount: 10, discountType: 1 }])
})

test('refuses empty discounts and percentages below 1 for single goods, unless they were already stored', () => {
  const card = toCardProductDraft({ ...stored, ris: groups([{ ...forOne, discount: 0 }]) })
  expect(validateCardProduct(card).discounts).toBe(false)
  expect(toCardProductPayload(card, definitions).ris![3]!.rights).toMatchObject([{ discount: 0 }])
  const problem = (discount: string, discountType: number) => {
    card.rights.discounts.goods = [{ value: '42', name: '苹果', discount, discountType }]
    return validateCardProduct(card).discounts
  }
  for (const discount of ['', '0', '0.95']) expect(problem(discount, 1)).toBe('请输入正确的折扣')
  expect(problem('0.95', 2)).toBe(false)
})

test('saves all benefits of a new stored-value card, but only the services of other cards', () => {
  const gift = { value: '31', label: '剪发', rightId: '31', num: 0 }
  const card = { ...newCardProduct(), giveAmount: '50' }
  const empty = [
    { id: 'd1', risType: 1, rights: [] },
    { id: 'd2', risType: 2, rights: [{ num: '' }] },
    { id: 'd3', risType: 3, rights: [] },
    { id: 'd4', risType: 4, rights: [] },
  ]
  const kept = { effectiveType: 2, effectiveValue: 30, scope: 3, num: '-1', icon: '' }
  expect(toCardProductPayload(card, definitions)).toMatchObject({ ...kept, giveAmount: '50', ris: empty })

  card.cardType = 2
  card.rights.coupons = card.rights.services = [gift]
  expect(toCardProductPayload(card, definitions)).toMatchObject({
    giveAmount: 0,
    ris: [{ id: 'd3', rights: [{ rightId: '31', num: 1, discount: null, discountType: null }] }],
  })
})

const filled = { name: '卡', icon: ['a.png'], amount: '0', balance: 0 }
test.each<[Partial<CardProductDraft>, string | undefined]>([
  [{}, '请填写卡名称'],
  [{ name: '卡' }, '请上传图片'],
  [{ name: '卡', icon: ['a.png'] }, '请填写金额'],
  [{ ...filled, balance: '' }, '请填写卡内余额'],
  [filled, undefined],
  [{ ...filled, cardType: 3 }, '服务项必传!'],
  [{ ...filled, effectiveValue: '0' }, '请填写有效天数'],
  [{ ...filled, effectiveType: 3 }, '请选择生效日期'],
  [{ ...filled, effectiveType: 1, effectiveValue: '' }, undefined],
  [{ ...filled, isLimited: 1 }, '请填写限制数量'],
])('asks for the first missing field of a card product (%#)', (fields, problem) => {
  expect(Object.values(validateCardProduct({ ...newCardProduct(), ...fields })).find(Boolean)).toBe(problem)
})

test.each<[fields: Partial<CardProductDraft>, doubt: string | false]>([
  [{ amount: '500', balance: '500', giveAmount: '5000' }, '售价500元的卡内有5500元'],
  [{ amount: '500', balance: '5000', cardType: 2, giveAmount: '50' }, '售价500元的卡内有5000元'],
  [{ amount: '500', balance: '500', giveAmount: '500' }, false],
  [{ amount: 500, balance: 500, giveAmount: '' }, false],
  [{ amount: 500, balance: 550, giveAmount: '' }, false],
  [{ amount: '500', balance: '550', giveAmount: '50' }, '售价500元的卡内有600元'],
])('returns a warning if a card product %j has an unusually high balance: %s', (fields, doubt) => {
  const card = { ...newCardProduct(), ...fields }
  expect(cardBalanceDoubt(card)).toBe(doubt)
})
