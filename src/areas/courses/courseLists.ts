import { notYet } from '@/components/controls/notYet'
import { config } from '@/config'
import type { Route } from '@/pages'
import { open } from '@/platform/router'
import { getCourse, getOfflineCourse } from './api/lessons'
import type { LessonQuery, ListReply } from './api/lessons'
import type { Lesson } from './records/lesson'

/** What tells the lists of a school's courses apart. */
interface CourseList {
  title: string
  load: (query: LessonQuery) => ListReply<Lesson>
  editor: Route
  /** A course belongs to a school, and only the teachers of that may change it. */
  isOfSchool?: boolean
  /** What can be done here and in no other list. */
  deed?: { name: string; act: (course: Lesson) => void }
  /** Where the course's code leads in the consumers' mini program. */
  codePage: string
}

export const courseLists: Partial<Record<Route, CourseList>> = {
  'microClass/pages/courseManage/onlineCourse/singleCourse/list': {
    title: '线上课程',
    load: (query) => getCourse({ ...query, if_more: -1 }),
    editor: 'microClass/pages/courseManage/onlineCourse/singleCourse/addCourse',
    deed: { name: '布置习题', act: notYet },
    codePage: 'microClass/pages/signalClassDetails/signalClassDetails',
  },
  'microClass/pages/courseManage/onlineCourse/seriesCourse/list': {
    title: '线上系列课',
    load: (query) => getCourse({ ...query, if_more: 1 }),
    editor: 'microClass/pages/courseManage/onlineCourse/seriesCourse/addCourse',
    deed: {
      name: '课程管理',
      act: ({ id, name }) =>
        open('microClass/pages/courseManage/onlineCourse/seriesCourse/manageCourse', { id, name }),
    },
    codePage: config.seriesCoursePage,
  },
  'microClass/pages/courseManage/offlineCourse/list': {
    title: '线下课程',
    load: getOfflineCourse,
    editor: 'microClass/pages/courseManage/offlineCourse/addCourse',
    isOfSchool: true,
    codePage: 'microClass/pages/offlineLession/offlineLessionDetail',
  },
}
