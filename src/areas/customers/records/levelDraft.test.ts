/*
 * Checks the way of a member level from the back end into the form and back. Most cases take a
 * stored level, turn it into a draft with `toLevelDraft`, change that draft in place and compare
 * the result of `toLevelPayload` with the expected level. The fixtures are therefore written
 * exactly as the payload writes them, so that an unchanged level must come back equal. The
 * remaining tests cover new levels, the discount summary and the validation of the draft.
 */
import { describe, expect, test } from 'vitest'
import type { CardOrLevelRight, RightGroup } from '@/areas/counter/records/rights'
import { toLevelDraft, toLevelPayload, validateLevel } from './levelDraft'
import type { LevelDraft } from './levelDraft'
import { discountSummary } from './memberLevel'
import type { MemberLevel } from './memberLevel'

/**
 * `toLevelPayload` looks up the id of each group it builds by the kind of benefit, so both groups
 * of kind 1 get "d1" and both of kind 2 get "d2".
 */
const definitions = ([1, 2, 3, 4] as const).map((type) => ({ id: `d${type}`, type }))

/**
 * The explicit null matters because coupons are saved with `discount: null`, whatever they
 * contained before.
 */
const coupon = { rightId: '11', num: 1, discount: null }
const forAll = { rightId: -1, num: null, discount: 9.5 }
const forOne = { rightId: '41', num: null, discount: '8' }

/** Creates the benefits of a member level in the format of the back end. */
const groups = (
  monthly: [CardOrLevelRight[], CardOrLevelRight[]],
  discounts: CardOrLevelRight[],
): RightGroup[] => [
  { id: 'd1', giveType: 1, risType: 1, rights: [coupon, coupon] },
  { id: 'd2', giveType: 1, risType: 2, rights: [{ num: 50 }] },
  { id: 'd1', giveType: 2, risType: 1, rights: monthly[0] },
  { id: 'd2', giveType: 2, risType: 2, rights: monthly[1] },
  { id: 'd4', giveType: 3, risType: 4, rights: discounts },
]
const gifts: [CardOrLevelRight[], CardOrLevelRight[]] = [[coupon], [{ num: '20' }]]

/**
 * The payload sets `period` to -1 and derives `upgradeType` from the two conditions. With both
 * amounts present that is 5, so other values here would not survive the round trip.
 */
const level = {
  id: '1',
  name: '金卡会员',
  weights: 2,
  rechargeAmount: 500,
  consumeAmount: '1000.00',
  period: -1,
  upgradeType: 5,
  ris: groups(gifts, [forAll]),
} satisfies MemberLevel

/** Adds the fields that a member level only has in responses: the number of members, and the names of the benefits. */
const answered = (stored: MemberLevel): MemberLevel => ({
  ...stored,
  num: 12,
  ris: stored.ris?.map((group) => ({
    ...group,
    rights: group.rights?.map((right) => ({ ...right, rightName: '名称' })),
  })),
})

/** Converts a stored member level to a draft, changes the draft and converts it back. */
const saved = (stored: MemberLevel, change: (draft: LevelDraft) => unknown = () => {}) => {
  // The draft is made from the response format, but the result is compared with the stored format.
  // This way the tests also notice if the member count or a `rightName` is sent back.
  const draft = toLevelDraft(answered(stored))
  change(draft)
  return toLevelPayload(draft, definitions)
}

// The case with `num: 0` passes through an empty field: zero points become '' in the draft and 0
// again in the payload. The group of kind 3 ends up in `others` and is appended after the five
// known groups, which is why it comes last here.
test.each<[string, Partial<MemberLevel>]>([
  ['with a discount on all goods', {}],
  ['with discounts on some goods', { ris: groups(gifts, [forOne, { ...forOne, rightId: '42' }]) }],
  ['with a discount on one product', { ris: groups(gifts, [forOne]) }],
  ['with discounts on no goods', { ris: groups(gifts, []) }],
  ['without monthly gifts', { ris: groups([[], []], [forAll]) }],
  ['with monthly points alone', { ris: groups([[], [{ num: 5 }]], [forAll]) }],
  ['with several coupons of one kind', { ris: groups([[{ ...coupon, num: 3 }], [{ num: 0 }]], [forAll]) }],
  ['reached by recharging', { consumeAmount: null, upgradeType: 3 }],
  ['reached by spending', { rechargeAmount: null, upgradeType: 4 }],
  ['without conditions', { rechargeAmount: null, consumeAmount: null, upgradeType: null }],
  [
    'with benefits that the form does not show',
    { ris: [...level.ris, { id: 'd3', giveType: 1, risType: 3, rights: [{ rightId: '31', num: 2 }] }] },
  ],
])('keeps all data when saving an unchanged member level %s', (_, fields) => {
  // `toEqual` ignores keys that are undefined, such as the `shopId` that these levels don't have.
  expect(saved({ ...level, ...fields })).toEqual({ ...level, ...fields })
})

type Turn = (draft: LevelDraft, on: boolean) => unknown

// The last element of each case holds the fields that differ from `level` while the setting is
// off. Without the recharge condition, for example, the amount is null and `upgradeType` drops
// from 5 to 4.
test.each<[string, Turn, Partial<MemberLevel>]>([
  ['recharges', (draft, on) => (draft.byRecharge = on), { rechargeAmount: null, upgradeType: 4 }],
  ['spending', (draft, on) => (draft.byConsume = on), { consumeAmount: null, upgradeType: 3 }],
  ['monthly gifts', (draft, on) => (draft.isMonthly = on ? 1 : 0), { ris: groups([[], []], [forAll]) }],
  [
    'the discount on all goods',
    (draft, on) => (draft.discounts.discountFor = on ? 0 : 1),
    { ris: groups(gifts, []) },
  ],
])(
  'restores the entered values of a member level if a setting is turned off and on again: %s',
  (_, turn, off) => {
    expect(saved(level, (draft) => turn(draft, false))).toEqual({ ...level, ...off })
    // Ignores its second argument: the array elements run from left to right, so the setting is
    // turned off first and then on in the same draft.
    const both: Turn = (draft) => [turn(draft, false), turn(draft, true)]
    expect(saved(level, (draft) => both(draft, true))).toEqual(level)
  },
)

test('turns monthly gifts on if a member level has monthly coupons or points', () => {
  const isMonthly = (monthly: [CardOrLevelRight[], CardOrLevelRight[]]) =>
    toLevelDraft({ ris: groups(monthly, []) }).isMonthly
  // A group that exists but has no benefits counts as no monthly gifts.
  expect(isMonthly([[], []])).toBe(0)
  expect(isMonthly([[coupon], []])).toBe(1)
  expect(isMonthly([[], [{ num: 5 }]])).toBe(1)
})

test('creates a member level without gifts, discounts or conditions if the user has not enabled any', () => {
  // The amount is entered, but `byRecharge` is still false, so the payload must contain null
  // instead of 500.
  const draft = Object.assign(toLevelDraft(), { name: '银卡会员', weights: '1', rechargeAmount: '500' })
  // An empty discount is saved as 10, which means no discount. Empty points likewise become 0 on
  // reaching the level, whereas the monthly groups stay empty because monthly gifts are off.
  draft.discounts.forAll.discount = ''
  expect(toLevelPayload(draft, definitions)).toEqual({
    name: '银卡会员',
    weights: '1',
    rechargeAmount: null,
    consumeAmount: null,
    period: -1,
    upgradeType: null,
    ris: [
      { id: 'd1', giveType: 1, risType: 1, rights: [] },
      { id: 'd2', giveType: 1, risType: 2, rights: [{ num: 0 }] },
      { id: 'd1', giveType: 2, risType: 1, rights: [] },
      { id: 'd2', giveType: 2, risType: 2, rights: [] },
      { id: 'd4', giveType: 3, risType: 4, rights: [{ ...forAll, discount: 10 }] },
    ],
  })
})

test("doesn't replace invalid numbers in a member level by defaults", () => {
  const { ris } = saved(level, ({ onRise, discounts }) => {
    onRise.points.num = '五十'
    discounts.forAll.discount = '8折'
  })
  // The empty objects skip the groups that don't matter here, but the array must still have five
  // entries in this order.
  expect(ris).toMatchObject([{}, { rights: [{ num: '五十' }] }, {}, {}, { rights: [{ discount: '8折' }] }])
})

describe('recognizes whether a member level has a discount on all goods', () => {
  // A `rightId` of -1, null or none stands for all goods. With several discounts the summary names
  // the lowest number, so 8 and 7.5 give 7.5. An empty group selects discounts on some goods (1).
  test.each<[CardOrLevelRight[], string, 0 | 1]>([
    [[{ rightId: -1, discount: 8 }], '全店 8折 ', 0],
    [[{ rightId: '-1', discount: '8.50' }], '全店 8.5折 ', 0],
    [[{ rightId: null, discount: 8 }], '全店 8折 ', 0],
    [[{ discount: 8 }], '全店 8折 ', 0],
    [[{ rightId: -1, discount: 10 }], '无折扣', 0],
    [[{ rightId: -1, discount: null }], '无折扣', 0],
    [[{ rightId: '41', discount: 8 }], '部分商品 8 折起', 1],
    [[forOne, { rightId: '42', discount: 7.5 }], '部分商品 7.5 折起', 1],
    [[{ rightId: '41', discount: 10 }], '无折扣', 1],
    [[], '无折扣', 1],
  ])('shows the discount of a member level with the benefits %j', (rights, summary, discountFor) => {
    const stored = { ...level, ris: groups(gifts, rights) }
    expect(discountSummary(stored)).toBe(summary)
    expect(toLevelDraft(stored).discounts.discountFor).toBe(discountFor)
  })
  // Cutting off the fifth group removes the discounts entirely. Unlike an empty group, a missing
  // one makes the draft fall back to an empty discount on all goods (0).
  test.each([undefined, null, [], groups(gifts, []).slice(0, 4)])(
    'shows no discount for a member level whose benefits contain none (%#)',
    (ris) => {
      expect(discountSummary({ ris })).toBe('无折扣')
      expect(toLevelDraft({ ris }).discounts).toMatchObject({ discountFor: 0, forAll: { discount: '' } })
    },
  )
})

test('refuses a member level with invalid amounts, points or discounts', () => {
  // The amount is not a number, yet it is accepted as long as `byRecharge` is false.
  const level = { ...toLevelDraft({ name: '金卡', weights: 0 }), rechargeAmount: '满百' }
  const reasons = (fields: Partial<LevelDraft>) =>
    Object.entries(validateLevel({ ...level, ...fields })).flatMap(([field, reason]) =>
      reason ? [field] : [],
    )
  expect(reasons({})).toEqual([])
  // Turning both conditions on exposes the invalid text and the empty spending amount.
  expect(reasons({ byRecharge: true, byConsume: true })).toEqual(['rechargeAmount', 'consumeAmount'])
  const points = { coupons: [], points: { num: '1.5' } }
  // Both occasions have 1.5 points, but the monthly ones aren't checked because `isMonthly` is 0.
  expect(reasons({ onRise: points, monthly: points })).toEqual(['onRise'])
  for (const discount of ['95', '0.95']) {
    const goods = [{ value: '41', name: '苹果', discount }]
    const forAll = { ...level.discounts.forAll, discount }
    expect(reasons({ discounts: { ...level.discounts, forAll } })).toEqual(['discounts'])
    // `discountFor` decides which discounts are checked: the one for all goods above, the list of
    // goods here.
    expect(reasons({ discounts: { ...level.discounts, discountFor: 1, goods } })).toEqual(['discounts'])
  }
  const old = toLevelDraft({
    name: '金卡',
    weights: 0,
    ris: groups(gifts, [{ rightId: -1, discount: 0.95 }]),
  })
  // The stored 0.95 would be refused as a new entry. Passing the earlier draft lets the user
  // rename the level without having to correct a discount that hasn't changed.
  expect(validateLevel({ ...old, name: '银卡' }, old).discounts).toBe(false)
})
