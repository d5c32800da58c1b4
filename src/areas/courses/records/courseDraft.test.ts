/*
 * Passes one stored course through the draft and payload functions, and its incomplete variant
 * through the online and offline form checks.
 */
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

/**
 * `price` and the two empty fields are absent, and `general` changes from null to empty text.
 */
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
  ['no changes', {}, {}],
  [
    'keeps the number 0',
    { sort_val: '0', commisson_base_amount: '0' },
    { sort_val: '0', commisson_base_amount: '0' },
  ],
  ['puts a course without a position last', { sort_val: '' }, { sort_val: 255 }],
  ['sends a cleared number as 0', { virtual_num: '' }, { virtual_num: 0 }],
  ['sends a selected distribution rule', { distri_rule_id: '31' }, { distri_rule_id: '31' }],
])('saves the basic data of a course: %s', (_, typed, change) => {
  // The untouched draft serves as the earlier numbers too: `virtual_num` was 12, so clearing it
  // sends 0, while the always empty `commisson_base_amount` is left out.
  const before = toCourseDraft(stored)
  expect(toCourseBasicsPayload({ ...before, ...typed }, before)).toEqual({ ...sent, ...change })
})

test('treats an id of 0 in a course as missing, so that the user has to select a value', () => {
  const gaps = { ...stored, cate_id: 0, teacher_id: '0', teacherInfo: null, school_id: 0, merchant_id: '0' }
  const online = toOnlineCourseDraft(gaps)
  expect(online.merchant_id).toBeUndefined()
  // Fields that pass the check stay in the result as false, as `subject_id` 2 shows.
  expect(validateOnlineCourse(online)).toMatchObject({
    cate_id: '请选择课程分类',
    subject_id: false,
    teacher_id: '请选择课程老师',
  })
  expect(toOfflineCourseDraft(gaps).isOfSchool).toBe(false)
  // `isOfSchool` is forced to true because the school is only checked then.
  expect(validateOfflineCourse({ ...toOfflineCourseDraft(gaps), isOfSchool: true }).school_id).toBe(
    '请选择所属校区',
  )
})
