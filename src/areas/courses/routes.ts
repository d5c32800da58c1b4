import type { AreaRoutes } from '..'

export default {
  'microClass/pages/courseManage/offlineCourse/addCourse': () => import('./pages/OfflineCoursePage.vue'),
  'microClass/pages/teacherManage/list': () => import('./pages/TeachersPage.vue'),
  'microClass/pages/teacherManage/editInfo': () => import('./pages/TeacherProfilePage.vue'),
} satisfies AreaRoutes<'courses'>
