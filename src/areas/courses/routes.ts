import type { AreaRoutes } from '..'

export default {
  'microClass/pages/courseManage/offlineCourse/addCourse': () => import('./pages/OfflineCoursePage.vue'),
  'microClass/pages/teacherManage/list': () => import('./pages/TeachersPage.vue'),
  'microClass/pages/teacherManage/editInfo': () => import('./pages/TeacherProfilePage.vue'),
  'microClass/pages/courseManage/onlineCourse/singleCourse/list': () => import('./pages/CourseListPage.vue'),
  'microClass/pages/courseManage/onlineCourse/seriesCourse/list': () => import('./pages/CourseListPage.vue'),
  'microClass/pages/courseManage/offlineCourse/list': () => import('./pages/CourseListPage.vue'),
  'microClass/pages/courseManage/onlineCourse/singleCourse/addCourse': () =>
    import('./pages/OnlineCoursePage.vue'),
  'microClass/pages/courseManage/onlineCourse/seriesCourse/addCourse': () =>
    import('./pages/OnlineCoursePage.vue'),
  'microClass/pages/educationalAdmin/student/list': () => import('./pages/StudentsPage.vue'),
  'microClass/pages/educationalAdmin/student/detail': () => import('./pages/StudentPage.vue'),
  'microClass/pages/educationalAdmin/student/edit': () => import('./pages/EditStudentPage.vue'),
} satisfies AreaRoutes<'courses'>
