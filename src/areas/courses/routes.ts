import type { AreaRoutes } from '..'

export default {
  'microClass/pages/educationalAdmin/student/list': () => import('./pages/StudentsPage.vue'),
  'microClass/pages/educationalAdmin/student/detail': () => import('./pages/StudentPage.vue'),
  'microClass/pages/educationalAdmin/student/edit': () => import('./pages/EditStudentPage.vue'),
} satisfies AreaRoutes<'courses'>
