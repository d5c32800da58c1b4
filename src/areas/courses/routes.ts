import type { AreaRoutes } from '..'

export default {
  'microClass/pages/seriesCourseDetail/seriesCourseDetail': () => import('./pages/SeriesCoursePage.vue'),
  'microClass/pages/signalClassDetails/signalClassDetails': () => import('./pages/SingleCoursePage.vue'),
} satisfies AreaRoutes<'courses'>
