import type { AreaRoutes } from '..'

export default {
  'businessPackage/pages/healthServer/list': () => import('./pages/HealthCustomersPage.vue'),
  'businessPackage/pages/healthServer/newDetail': () => import('./pages/MemberPage.vue'),
} satisfies AreaRoutes<'health'>
