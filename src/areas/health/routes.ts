import type { AreaRoutes } from '..'

export default {
  'businessPackage/pages/healthServer/components/customerDemand': () =>
    import('./pages/CustomerDemandPage.vue'),
  'businessPackage/pages/healthServer/components/plan': () => import('./pages/ServicePlanPage.vue'),
  'businessPackage/pages/healthServer/components/addLog': () => import('./pages/ServiceLogPage.vue'),
} satisfies AreaRoutes<'health'>
