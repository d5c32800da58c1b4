/*
 * Maps the page paths of the courses area to functions that load the matching page component. The
 * imports are dynamic, so listing a page here doesn't load its module; that happens when its
 * function is called. Several paths may share one component: the three course lists all load
 * `CourseListPage.vue`, and the forms for single and series courses both load
 * `OnlineCoursePage.vue`.
 */
import type { AreaRoutes } from '..'

/**
 * The `questionMaking` path is the one entry that chooses between two pages. If `examData` or
 * `exam_id` has a non-empty value, it loads `ExamPage.vue`, otherwise `ExamReviewPage.vue`. With
 * `exam_id` "5" and no `examData`, for example, the result is `ExamPage.vue`. `satisfies` checks
 * the object against the route type, but keeps the exact type of its keys and functions, which an
 * annotation would widen.
 */
export default {
  'microClass/pages/educationalAdmin/student/list': () => import('./pages/StudentsPage.vue'),
  'microClass/pages/educationalAdmin/student/detail': () => import('./pages/StudentPage.vue'),
  'microClass/pages/educationalAdmin/student/edit': () => import('./pages/EditStudentPage.vue'),
  'microClass/pages/courseManage/onlineCourse/seriesCourse/manageCourse': () =>
    import('./pages/SeriesLessonsPage.vue'),
  'microClass/pages/examination/examinationQuestions/examinationQuestions': () =>
    import('./pages/ExamsPage.vue'),
  'microClass/pages/examination/questionMaking/questionMaking': ({ examData, exam_id }) =>
    examData || exam_id ? import('./pages/ExamPage.vue') : import('./pages/ExamReviewPage.vue'),
  'microClass/pages/examination/examinationResults/examinationResults': () =>
    import('./pages/ExamResultPage.vue'),
  'microClass/pages/examination/scoreList/scoreList': () => import('./pages/ExamScoresPage.vue'),
  'microClass/pages/bussinessCollect/bussinessCollect': () => import('./pages/HubPage.vue'),
  'microClass/pages/classCategory/classCategory': () => import('./pages/CategoriesPage.vue'),
  'microClass/pages/childrenCategory/childrenCategory': () => import('./pages/CategoryCoursesPage.vue'),
  'microClass/pages/teacherDetails/teacherDetails': () => import('./pages/TeacherPage.vue'),
  'microClass/pages/order/order-confirm/index': () => import('./pages/OrderConfirmPage.vue'),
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
  'microClass/pages/educationalAdmin/workAttendance/schedule': () => import('./pages/TimetablePage.vue'),
  'microClass/pages/educationalAdmin/workAttendance/record': () => import('./pages/AttendancePage.vue'),
  'microClass/pages/educationalAdmin/workAttendance/homework': () => import('./pages/HomeworkPage.vue'),
  'microClass/pages/scheduce/scheduce': () => import('./pages/PlanLessonPage.vue'),
  'microClass/pages/teacherSign/teacherSign': () => import('./pages/TeacherSignPage.vue'),
  'microClass/pages/seriesCourseDetail/seriesCourseDetail': () => import('./pages/SeriesCoursePage.vue'),
  'microClass/pages/signalClassDetails/signalClassDetails': () => import('./pages/SingleCoursePage.vue'),
} satisfies AreaRoutes<'courses'>
