import type { AreaRoutes } from '..'

export default {
  'microClass/pages/courseManage/onlineCourse/seriesCourse/manageCourse': () =>
    import('./pages/ChildLessonsPage.vue'),
} satisfies AreaRoutes<'courses'>
