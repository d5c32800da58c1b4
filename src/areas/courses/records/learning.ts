import { isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import { durationText, parseDuration } from '@/common/durations'
import type { SeriesLesson, Course, LessonMedium } from './course'
import { mediumContent, mediumType } from './medium'

/** A course, including whether the learner has enrolled. */
export interface LearnerCourse extends Course {
  isEnrolled: boolean
}

/** Texts and tabs of the course pages. Series and single courses have different pages. */
export const courseViews = {
  seriesCourse: {
    progress: '当前进度：00:00:00 (未开始)',
    people: '人',
    tabs: ['目录', '评论', '习题'],
    enrolledTabs: ['评论', '习题', '课件'],
    /** Whether the lesson continues to play in the background. Learners often listen to a series while doing something else. */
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

/** Returns how many seconds of the content learners can try before they enrol. */
export const trialSeconds = ({ free_time }: LessonMedium): number => 60 * (Number(free_time) || 0)

export function lessonAccess(
  lesson: LessonMedium,
  isEnrolled: boolean,
): 'locked' | 'missing' | 'trial' | 'open' {
  if (isEnrolled) return 'open'
  if (trialSeconds(lesson) > 0) return 'trial'
  // A live stream never has a file, so its content doesn't count as missing.
  return mediumContent(lesson) || mediumType(lesson) === 4 ? 'locked' : 'missing'
}
export type LessonAccess = ReturnType<typeof lessonAccess>

export const canPlayLessonOrTrial = (lesson: LessonMedium, isEnrolled: boolean): boolean =>
  ['trial', 'open'].includes(lessonAccess(lesson, isEnrolled))

export const lessonDurationText = ({ lesson_time }: { lesson_time?: Code | null }): string =>
  isEmpty(lesson_time) ? '' : durationText(parseDuration(lesson_time))

/** Returns the total duration of the lessons. If the course has no lessons, returns its own duration. */
export const courseDurationText = ({ childLessonList, lesson_time }: Course): string =>
  childLessonList?.length
    ? durationText(
        childLessonList.reduce((sum, lesson: SeriesLesson) => sum + parseDuration(lesson.lesson_time), 0),
      )
    : lessonDurationText({ lesson_time })

export const filterEllipsis = (text: string | null | undefined): string =>
  text && text.length > 30 ? `${text.slice(0, 30)}...` : (text ?? '')
