/*
 * Runs the rules for freight templates on drafts made of the defaults plus a few overriding
 * fields. Missing fields are compared by key, while the prices by distance are compared with their
 * exact error texts. The last two tests cover the list of distance bands: when another band may be
 * added, and how each start follows from the end before it.
 */
import { expect, test } from 'vitest'
import {
  updateDistanceBandStarts,
  validateFreightTemplate,
  toFreightTemplateDraft,
  nextDistancePriceBand,
} from './freightTemplate'

const ofQuantity = ['firstNum', 'firstFreight', 'continueNum', 'continueFreight']

// Comparing the keys as a list also fixes their order: empty required fields first, then wrong
// numbers. A `firstFreight` of 0 counts as filled, so free delivery of the first units is allowed.
test.each([
  ['a new template', {}, ['name', 'sort', ...ofQuantity]],
  ['the shop pays', { type: 2, name: '包邮' }, ['sort']],
  ['price by distance', { type: '3', name: '同城', sort: 0 }, ['firstNum', 'firstFreight']],
  [
    'first item free, no price for further items',
    {
      type: '1',
      name: '满件',
      sort: '1',
      firstNum: 1,
      firstFreight: 0,
      continueNum: null,
      continueFreight: '',
    },
    ['continueNum', 'continueFreight'],
  ],
  [
    'price for every further 0 items',
    {
      type: 1,
      name: '满件',
      sort: '1',
      firstNum: 1,
      firstFreight: 8,
      continueNum: '0',
      continueFreight: '2',
    },
    ['continueNum'],
  ],
])('finds the missing fields of a freight template: %s', (_, fields, missing) => {
  expect(Object.keys(validateFreightTemplate({ ...toFreightTemplateDraft(), ...fields }))).toEqual(missing)
})

const step = { start: '3', end: '5', freight: '6' }
/**
 * Valid as it stands: type 3 doesn't require `continueNum` and `continueFreight`, but a value
 * typed there must still be a proper amount.
 */
const rider = { type: 3, name: '同城', sort: 0, firstNum: 3, firstFreight: 0, step: [step] }

// The message for a bad end quotes the start of that band, so the band from 5 to 2 gives 5KM. Type
// 2 skips the number check and the bands, so -1 and an end of 1 pass.
test.each<[string, Partial<ReturnType<typeof toFreightTemplateDraft>>, object]>([
  ['complete', {}, {}],
  [
    'a band that ends before it starts',
    { step: [step, { start: '5', end: '2', freight: 9 }] },
    { step: '阶梯距离应大于5KM' },
  ],
  ['a band without a price', { step: [{ ...step, freight: '' }] }, { step: '请输入运费' }],
  ['a band with a negative price', { step: [{ ...step, freight: '-1' }] }, { step: '请输入正确的运费' }],
  ['a negative fee', { continueFreight: '-2' }, { continueFreight: '运费模板中的数值不正确' }],
  ['a fee with three decimals', { firstFreight: '1.005' }, { firstFreight: '运费模板中的数值不正确' }],
  ['a fee that is not a number', { continueFreight: '1.5.2' }, { continueFreight: '运费模板中的数值不正确' }],
  [
    'paid by the shop, with invalid values in hidden fields',
    { type: 2, firstNum: '-1', step: [{ ...step, end: 1 }] },
    {},
  ],
])('validates delivery prices by distance: %s', (_, fields, refused) => {
  expect(validateFreightTemplate({ ...toFreightTemplateDraft(), ...rider, ...fields })).toEqual(refused)
})

// The new band starts at the last end, here 5, or at `firstNum` if there is no band yet.
test.each([
  ['first distance missing', { firstFreight: '4', step: [] }, '请输入起步距离'],
  ['first price missing', { firstNum: '3', firstFreight: '', step: [step] }, '请输入起步价'],
  ['first band', { firstNum: '3', firstFreight: 0, step: [] }, { start: '3', end: '', freight: '' }],
  [
    'end of the last band missing',
    { firstNum: 3, firstFreight: 4, step: [{ ...step, end: '' }] },
    '请输入距离',
  ],
  [
    'price of the last band missing',
    { firstNum: 3, firstFreight: 4, step: [{ ...step, freight: '' }] },
    '请输入运费',
  ],
  ['second band', { firstNum: 3, firstFreight: 4, step: [step] }, { start: '5', end: '', freight: '' }],
])(
  'adds a price band to a freight template only if the existing bands are complete: %s',
  (_, template, next) => {
    expect(nextDistancePriceBand(template)).toEqual(next)
  },
)

test('starts each delivery price band at the distance where the band before it ends', () => {
  // The band is copied because the update writes into it, and `step` is shared with the tables
  // above. The entered start of 50 is overwritten by 5, the end of the first band.
  const template = { firstNum: '2', step: [{ ...step }, { start: '50', end: '8', freight: '9' }] }
  updateDistanceBandStarts(template)
  expect(template.step.map(({ start }) => start)).toEqual(['2', '5'])
})
