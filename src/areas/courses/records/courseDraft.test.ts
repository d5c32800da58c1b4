import { expect, test } from 'vitest'
import { basicsToSend, draftOf } from './courseDraft'

const stored = {
  id: '7',
  name: '水彩入门',
  image_list: '/a.png,/b.png',
  cate_id: 3,
  subject_id: 2,
  general: null,
  price: 9.9,
  virtual_num: 12,
  sort_val: 4,
  commisson_base_amount: '',
  distri_rule_id: null,
}

const sent = {
  id: '7',
  name: '水彩入门',
  image_list: '/a.png,/b.png',
  cate_id: 3,
  subject_id: 2,
  general: '',
  virtual_num: 12,
  sort_val: 4,
}

test.each([
  ['nothing changed', {}, {}],
  [
    'zero is a value',
    { sort_val: '0', commisson_base_amount: '0' },
    { sort_val: '0', commisson_base_amount: '0' },
  ],
  ['an empty place is the last one', { sort_val: '' }, { sort_val: 255 }],
  ['a cleared number does not stay', { virtual_num: '' }, { virtual_num: 0 }],
  ['a rule', { distri_rule_id: '31' }, { distri_rule_id: '31' }],
])('what a course is saved with: %s', (_, typed, change) => {
  const before = draftOf(stored)
  expect(basicsToSend({ ...before, ...typed }, before)).toEqual({ ...sent, ...change })
})
