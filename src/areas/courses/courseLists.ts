import { showNotAvailable } from '@/components/controls/showNotAvailable'
import { config } from '@/config'
import type { Route } from '@/pages'
import { open } from '@/platform/router'
import { getCourse, getOfflineCourse } from './api/courses'
import type { CourseQuery, ListReply } from './api/courses'
import type { Course } from './records/course'

/** Settings that differ between the lists of single, series and offline courses. */
interface CourseList {
  title: string
  load: (query: CourseQuery) => ListReply<Course>
  formRoute: Route
  /** Whether courses in this list can belong to a school. If a course does, only the school's teachers may change it. */
  isOfSchool?: boolean
  /** Additional action that is only available in this list. */
  extraAction?: { name: string; run: (course: Course) => void }
  /** Page of the customers' app (mini program) that the course's QR code opens. */
  codePage: string
}

export const courseLists: Partial<Record<Route, CourseList>> = {
  'microClass/pages/courseManage/onlineCourse/singleCourse/list': {
    title: '线上课程',
    load: (query) => getCourse({ ...query, if_more: -1 }),
    formRoute: 'microClass/pages/courseManage/onlineCourse/singleCourse/addCourse',
    extraAction: { name: '布置习题', run: showNotAvailable },
    codePage: 'microClass/pages/signalClassDetails/signalClassDetails',
  },
  'microClass/pages/courseManage/onlineCourse/seriesCourse/list': {
    title: '线上系列课',
    load: (query) => getCourse({ ...query, if_more: 1 }),
    formRoute: 'microClass/pages/courseManage/onlineCourse/seriesCourse/addCourse',
    extraAction: {
      name: '课程管理',
      run: ({ id, name }) =>
        open('microClass/pages/courseManage/onlineCourse/seriesCourse/manageCourse', { id, name }),
    },
    codePage: config.seriesCoursePage,
  },
  'microClass/pages/courseManage/offlineCourse/list': {
    title: '线下课程',
    load: getOfflineCourse,
    formRoute: 'microClass/pages/courseManage/offlineCourse/addCourse',
    isOfSchool: true,
    codePage: 'microClass/pages/offlineLession/offlineLessionDetail',
  },
}
