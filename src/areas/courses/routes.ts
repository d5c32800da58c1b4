import type { AreaRoutes } from '..'

export default {
  'microClass/pages/bussinessCollect/bussinessCollect': () => import('./pages/HubPage.vue'),
  'microClass/pages/classCategory/classCategory': () => import('./pages/CategoriesPage.vue'),
  'microClass/pages/childrenCategory/childrenCategory': () => import('./pages/CategoryCoursesPage.vue'),
  'microClass/pages/teacherDetails/teacherDetails': () => import('./pages/TeacherPage.vue'),
  'microClass/pages/order/order-confirm/index': () => import('./pages/OrderConfirmPage.vue'),
} satisfies AreaRoutes<'courses'>
