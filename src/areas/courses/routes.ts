import type { AreaRoutes } from '..'

export default {
  'microClass/pages/courseManage/onlineCourse/singleCourse/list': () => import('./pages/CourseListPage.vue'),
  'microClass/pages/courseManage/onlineCourse/seriesCourse/list': () => import('./pages/CourseListPage.vue'),
  'microClass/pages/courseManage/offlineCourse/list': () => import('./pages/CourseListPage.vue'),
  'microClass/pages/courseManage/onlineCourse/singleCourse/addCourse': () =>
    import('./pages/OnlineCoursePage.vue'),
  'microClass/pages/courseManage/onlineCourse/seriesCourse/addCourse': () =>
    import('./pages/OnlineCoursePage.vue'),
} satisfies AreaRoutes<'courses'>
