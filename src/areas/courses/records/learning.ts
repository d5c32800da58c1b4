import { isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import { durationText, parseDuration } from '@/common/durations'
import type { SeriesLesson, Course, LessonMedium } from './course'
import { mediumContent, mediumType } from './medium'

/** A course as one learner sees it. */
export interface LearnerCourse extends Course {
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

/** Seconds that one may try before one enrols. */
export const trialSeconds = ({ free_time }: LessonMedium): number => 60 * (Number(free_time) || 0)

export function lessonAccess(
  lesson: LessonMedium,
  isEnrolled: boolean,
): 'locked' | 'missing' | 'trial' | 'open' {
  if (isEnrolled) return 'open'
  if (trialSeconds(lesson) > 0) return 'trial'
  // A broadcast has nothing that learners are given.
  return mediumContent(lesson) || mediumType(lesson) === 4 ? 'locked' : 'missing'
}
export type LessonAccess = ReturnType<typeof lessonAccess>

export const canPlayLessonOrTrial = (lesson: LessonMedium, isEnrolled: boolean): boolean =>
  ['trial', 'open'].includes(lessonAccess(lesson, isEnrolled))

export const lessonDurationText = ({ lesson_time }: { lesson_time?: Code | null }): string =>
  isEmpty(lesson_time) ? '' : durationText(parseDuration(lesson_time))

/** Its lessons together, or what a course without any says of itself. */
export const courseDurationText = ({ childLessonList, lesson_time }: Course): string =>
  childLessonList?.length
    ? durationText(
        childLessonList.reduce((sum, lesson: SeriesLesson) => sum + parseDuration(lesson.lesson_time), 0),
      )
    : lessonDurationText({ lesson_time })

export const filterEllipsis = (text: string | null | undefined): string =>
  text && text.length > 30 ? `${text.slice(0, 30)}...` : (text ?? '')
