import { expect, test } from 'vitest'
import {
  updateDistanceBandStarts,
  validateFreightTemplate,
  toFreightTemplateDraft,
  nextDistancePriceBand,
} from './freightTemplate'

const ofQuantity = ['firstNum', 'firstFreight', 'continueNum', 'continueFreight']

test.each([
  ['a new template', {}, ['name', 'sort', ...ofQuantity]],
  ['one that the shop pays', { type: 2, name: '包邮' }, ['sort']],
  ['one by distance', { type: '3', name: '同城', sort: 0 }, ['firstNum', 'firstFreight']],
  [
    'a free first piece',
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
    'a price for each further 0 pieces',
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
])('what is missing in %s', (_, fields, missing) => {
  expect(Object.keys(validateFreightTemplate({ ...toFreightTemplateDraft(), ...fields }))).toEqual(missing)
})

const step = { start: '3', end: '5', freight: '6' }
const rider = { type: 3, name: '同城', sort: 0, firstNum: 3, firstFreight: 0, step: [step] }

test.each<[string, Partial<ReturnType<typeof toFreightTemplateDraft>>, object]>([
  ['complete', {}, {}],
  ['a step backwards', { step: [step, { start: '5', end: '2', freight: 9 }] }, { step: '阶梯距离应大于5KM' }],
  ['a step without a price', { step: [{ ...step, freight: '' }] }, { step: '请输入运费' }],
  ['a step below zero', { step: [{ ...step, freight: '-1' }] }, { step: '请输入正确的运费' }],
  ['a fee below zero', { continueFreight: '-2' }, { continueFreight: '运费模板中的数值不正确' }],
  ['a fee with parts of a cent', { firstFreight: '1.005' }, { firstFreight: '运费模板中的数值不正确' }],
  ['a fee that is no number', { continueFreight: '1.5.2' }, { continueFreight: '运费模板中的数值不正确' }],
  [
    'paid by the shop, whatever is left of other kinds',
    { type: 2, firstNum: '-1', step: [{ ...step, end: 1 }] },
    {},
  ],
])('prices by distance: %s', (_, fields, refused) => {
  expect(validateFreightTemplate({ ...toFreightTemplateDraft(), ...rider, ...fields })).toEqual(refused)
})

test.each([
  ['no distance yet', { firstFreight: '4', step: [] }, '请输入起步距离'],
  ['no price yet, whatever the steps', { firstNum: '3', firstFreight: '', step: [step] }, '请输入起步价'],
  ['the first', { firstNum: '3', firstFreight: 0, step: [] }, { start: '3', end: '', freight: '' }],
  ['an open end', { firstNum: 3, firstFreight: 4, step: [{ ...step, end: '' }] }, '请输入距离'],
  ['an open price', { firstNum: 3, firstFreight: 4, step: [{ ...step, freight: '' }] }, '请输入运费'],
  ['the next', { firstNum: 3, firstFreight: 4, step: [step] }, { start: '5', end: '', freight: '' }],
])('another step: %s', (_, template, next) => {
  expect(nextDistancePriceBand(template)).toEqual(next)
})

test('a corrected distance leaves no gap between the steps', () => {
  const template = { firstNum: '2', step: [{ ...step }, { start: '50', end: '8', freight: '9' }] }
  updateDistanceBandStarts(template)
  expect(template.step.map(({ start }) => start)).toEqual(['2', '5'])
})
