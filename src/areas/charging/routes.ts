import type { AreaRoutes } from '..'

export default {
  'devicePackage/pages/staff/index': () => import('./pages/staff/StaffListPage.vue'),
  'devicePackage/pages/staff/add': () => import('./pages/staff/NewStaffPage.vue'),
  'devicePackage/pages/staff/code': () => import('./pages/staff/StaffCodePage.vue'),
  'devicePackage/pages/staff/join': () => import('./pages/staff/JoinPage.vue'),
} satisfies AreaRoutes<'charging'>
