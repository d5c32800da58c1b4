/*
 * Creates comment threads for online courses and series lessons from one fixed set of texts. The
 * result is a flat list in which a reply follows its comment and refers to it by `parent_id`.
 */
import { timeDaysAgo, sampleIdGenerator, samplePicturePath } from '../../framework/values.ts'
import type { SeriesLesson, Course } from './courses.samples.ts'

const learnerNames = ['林晓雯', '赵一鸣', '古丽娜尔', '周建国', '沈清秋']

/**
 * `to` is the index in `learnerNames` of the person a reply addresses. It is tested for
 * truthiness, so index 0 can't be addressed.
 */
const sampleComments: [text: string, answers: [text: string, to?: number][]][] = [
  ['老师讲得很细，第一次画就像模像样，谢谢！', []],
  [
    '请问没有留白胶，可以用别的代替吗？',
    [['可以先用白色蜡笔试试，效果差不多。'], ['试过了，真的可以，谢谢提醒！', 3]],
  ],
  ['声音能不能再大一点，店里忙的时候听不太清楚', []],
]

/** Returns sample comments for every other online course and for the first lesson of each series. */
export function sampleDiscussion(courses: Course[], seriesLessons: SeriesLesson[]) {
  const id = sampleIdGenerator('discussion')
  const row = (lesson_id: string, child_lesson_id: string, who: number, content: string, days: number) => ({
    id: id(),
    lesson_id,
    child_lesson_id,
    parent_id: '',
    user_id: '',
    user_name: learnerNames[who]!,
    user_image: samplePicturePath(`face-${who + 1}`),
    content,
    created_at: timeDaysAgo(days, 0.4),
    isReply: 0,
    replayName: '',
    status: 1,
  })
  const thread = (lesson_id: string, child_lesson_id = '') =>
    sampleComments.flatMap(([text, answers], n) => {
      // Created before its replies, which need its id. Comments are 9 to 7 days old and replies 5
      // or 4, so no reply predates its comment. In the second thread learner 1 asks, learner 3
      // answers (3 - 2 * 0) and learner 1 thanks (3 - 2 * 1).
      const comment = row(lesson_id, child_lesson_id, n, text, 9 - n)
      return [
        comment,
        ...answers.map(([answer, to], at) => ({
          ...row(lesson_id, child_lesson_id, 3 - 2 * at, answer, 5 - at),
          parent_id: comment.id,
          isReply: to ? 1 : 0,
          replayName: to ? learnerNames[to]! : '',
        })),
      ]
    })
  // Offline courses have `if_more` 0 and drop out; -1 and 1 are both truthy.
  const online = courses.filter(({ if_more }) => if_more)
  // Single courses have no lessons and yield undefined, which is skipped below.
  const first = online.map(({ id }) => seriesLessons.find(({ master_lesson_id }) => master_lesson_id === id))
  return [
    ...online.filter(({ id }) => Number(id.at(-1)) % 2).flatMap(({ id }) => thread(id)),
    ...first.flatMap((lesson) => (lesson ? thread(lesson.master_lesson_id, lesson.id) : [])),
  ]
}
