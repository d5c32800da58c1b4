import { isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import { durationText, secondsOf } from '@/common/durations'
import type { ChildLesson, Lesson, LessonMedium } from './lesson'
import { contentOf, kindOf } from './medium'

/** A course as one learner sees it. */
export interface LearnedCourse extends Lesson {
  isEnrolled: boolean
}

/** What stands on the page of a series, and on that of a course of one medium. */
export const courseViews = {
  seriesCourse: {
    progress: '当前进度：00:00:00 (未开始)',
    people: '人',
    tabs: ['目录', '评论', '习题'],
    enrolledTabs: ['评论', '习题', '课件'],
    /** One listens to a row of lessons while doing something else. */
    playsInBackground: true,
  },
  signalCourse: {
    progress: '当前进度：00:00:00',
    people: '人 ',
    tabs: ['评论', '习题'],
    enrolledTabs: ['评论', '习题'],
    playsInBackground: false,
  },
} as const

export type CourseView = keyof typeof courseViews

export type LessonState = 'locked' | 'missing' | 'trial' | 'open'

/** Seconds that one may try before one enrols. */
export const trialOf = ({ free_time }: LessonMedium): number => 60 * (Number(free_time) || 0)

export function stateOf(lesson: LessonMedium, isEnrolled: boolean): LessonState {
  if (isEnrolled) return 'open'
  if (trialOf(lesson) > 0) return 'trial'
  // A broadcast has nothing that learners are given.
  return contentOf(lesson) || kindOf(lesson) === 4 ? 'locked' : 'missing'
}

export const canPlay = (lesson: LessonMedium, isEnrolled: boolean) =>
  ['trial', 'open'].includes(stateOf(lesson, isEnrolled))

export const timeOf = ({ lesson_time }: { lesson_time?: Code | null }): string =>
  isEmpty(lesson_time) ? '' : durationText(secondsOf(lesson_time))

/** Its lessons together, or what a course without any says of itself. */
export const lengthOf = ({ childLessonList, lesson_time }: Lesson): string =>
  childLessonList?.length
    ? durationText(
        childLessonList.reduce((sum, lesson: ChildLesson) => sum + secondsOf(lesson.lesson_time), 0),
      )
    : timeOf({ lesson_time })

export const filterEllipsis = (text: string | null | undefined): string =>
  text && text.length > 30 ? `${text.slice(0, 30)}...` : (text ?? '')
