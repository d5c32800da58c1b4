import { expect, test } from 'vitest'
import { toCourseBasicsPayload, toCourseDraft } from './courseDraft'
import { validateOfflineCourse, toOfflineCourseDraft } from './offlineCourse'
import { validateOnlineCourse, toOnlineCourseDraft } from './onlineCourse'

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
  const before = toCourseDraft(stored)
  expect(toCourseBasicsPayload({ ...before, ...typed }, before)).toEqual({ ...sent, ...change })
})

test('an id of 0 is no choice: the form asks for one', () => {
  const gaps = { ...stored, cate_id: 0, teacher_id: '0', teacherInfo: null, school_id: 0, merchant_id: '0' }
  const online = toOnlineCourseDraft(gaps)
  expect(online.merchant_id).toBeUndefined()
  expect(validateOnlineCourse(online)).toMatchObject({
    cate_id: '请选择课程分类',
    subject_id: false,
    teacher_id: '请选择课程老师',
  })
  expect(toOfflineCourseDraft(gaps).isOfSchool).toBe(false)
  expect(validateOfflineCourse({ ...toOfflineCourseDraft(gaps), isOfSchool: true }).school_id).toBe(
    '请选择所属校区',
  )
})
