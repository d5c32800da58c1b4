/*
 * Covers what a learner sees of a course: access to lessons, free courses, durations, shortened
 * texts and comment threads. Each test calls pure functions with small literal records, cast to
 * the full type where fields are left out.
 */
import { expect, test } from 'vitest'
import { isFreeCourse } from './course'
import type { SeriesLesson, Course } from './course'
import { toCommentThreads } from './discussion'
import { filterEllipsis, courseDurationText, lessonAccess } from './learning'

// The order of the checks matters: enrolment wins even without a file, then a trial time above 0,
// then the content. The audio lesson is missing despite its `video_url`, because only the field of
// its own type counts.
test.each([
  [{ exh_type: 3, video_url: 'v', free_time: '2' }, false, 'trial'],
  [{ exh_type: 3, video_url: 'v', free_time: 0 }, false, 'locked'],
  [{ exh_type: '3', video_url: '', free_time: '0' }, false, 'missing'],
  [{ exh_type: 2, video_url: 'v', audio_url: null }, false, 'missing'],
  [{ exh_type: 1, info: '<p>1</p>', free_time: null }, false, 'locked'],
  [{ exh_type: 4 }, false, 'locked'],
  [{ exh_type: 3, video_url: '' }, true, 'open'],
])('decides whether a learner can open the lesson %o, enrolled: %s → %s', (lesson, isEnrolled, state) => {
  expect(lessonAccess(lesson, isEnrolled)).toBe(state)
})

// An empty or null price counts as free, but an undefined one doesn't.
test.each([
  [0, true],
  ['0.00', true],
  ['', true],
  [null, true],
  [undefined, false],
  ['9.9', false],
])('recognises free courses: price %o → %s', (price, free) => {
  expect(isFreeCourse({ price } as Course)).toBe(free)
})

// Null adds nothing, a plain 90 counts as seconds, and hours run past 24. The course's own
// 00:02:30 is only used without lessons.
test.each([
  [['00:30:00', '01:15:30'], '01:45:30'],
  [['20:00:00', '05:00:00', null, 90], '25:01:30'],
  [[], '00:02:30'],
])("adds up the durations of a course's lessons: %o → %s", (times, length) => {
  const childLessonList = times.map((lesson_time) => ({ lesson_time }) as SeriesLesson)
  expect(courseDurationText({ childLessonList, lesson_time: '00:02:30' } as Course)).toBe(length)
})

test("shortens a teacher's introduction to thirty characters", () => {
  expect(['课'.repeat(30), '课'.repeat(31), null].map(filterEllipsis)).toEqual([
    '课'.repeat(30),
    `${'课'.repeat(30)}...`,
    '',
  ])
})

test('shows the replies to a course comment below the comment', () => {
  // Reply 1 comes before its comment, so comments must be collected first. Row 5 answers a reply
  // instead of a comment and is dropped.
  const rows = [
    { id: '1', parent_id: '2', user_name: '甲', content: '先到的' },
    { id: '2', parent_id: '', user_name: '乙' },
    { id: '3', parent_id: null, user_name: '丙' },
    { id: '4', parent_id: '2', user_name: '丁', content: '后到的', isReply: '1', replayName: '甲' },
    { id: '5', parent_id: '1', user_name: '戊', content: '答复的答复' },
  ]
  expect(
    toCommentThreads(rows).map(({ id, replies }) => [id, replies.map(({ by, text }) => by + text)]),
  ).toEqual([
    ['2', ['甲：先到的', '丁-回复甲：后到的']],
    ['3', []],
  ])
})
