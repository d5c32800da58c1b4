/*
 * Checks which fields are sent when a teacher's profile is saved, which depends on both the edited
 * draft and the draft from before the edit.
 */
import { expect, test } from 'vitest'
import type { Course } from './course'
import { toTeacherProfileDraft, toTeacherProfilePayload } from './teacherProfile'

const lesson = (id: string): Course => ({ id, name: `课程 ${id}` })
const record = {
  info: { id: '7', name: '宋老师', image_url: '/face.png', work_status: -2, introduce: '' },
  extendInfo: { real_name: '宋雨薇', honor: '先进工作者', detail: null },
  recommendLessonList: [lesson('1')],
}
const before = toTeacherProfileDraft(record)!

// `honor` had a text before, so clearing it sends empty text. `detail` is null in the record and
// empty in the draft, so it is left out until the user fills it in. The empty `introduce` is left
// out in each case.
test.each([
  ['changed nothing', before, { recommend_lesson_ids: '1' }, { real_name: '宋雨薇', honor: '先进工作者' }],
  [
    'cleared fields',
    { ...before, recommended: [], extendInfo: { ...before.extendInfo, honor: '' } },
    { recommend_lesson_ids: '' },
    { real_name: '宋雨薇', honor: '' },
  ],
  [
    'filled in fields',
    {
      ...before,
      recommended: [lesson('1'), lesson('2')],
      extendInfo: { ...before.extendInfo, detail: '教画十年' },
    },
    { recommend_lesson_ids: '1,2' },
    { real_name: '宋雨薇', honor: '先进工作者', detail: '教画十年' },
  ],
])("saves a teacher's profile after the user has %s", (_, edited, courses, texts) => {
  // `toStrictEqual` also fails on additional keys whose value is undefined, which `toEqual` would
  // let through.
  expect(toTeacherProfilePayload(edited, before)).toStrictEqual({
    teacher: { id: '7', name: '宋老师', image_url: '/face.png', work_status: -2, ...courses },
    extension: { ...texts, teacher_id: '7' },
  })
})

test("doesn't send recommended courses for a teacher who never had any", () => {
  const lonely = { ...before, recommended: [] }
  expect(toTeacherProfilePayload(lonely, lonely).teacher).not.toHaveProperty('recommend_lesson_ids')
})
