import type { AreaRoutes } from '..'

export default {
  'businessPackage/pages/healthServer/components/customerDemand': () =>
    import('./pages/CustomerDemandPage.vue'),
  'businessPackage/pages/healthServer/components/plan': () => import('./pages/ServicePlanPage.vue'),
  'businessPackage/pages/healthServer/components/addLog': () => import('./pages/ServiceLogPage.vue'),
  'businessPackage/pages/healthServer/list': () => import('./pages/HealthCustomersPage.vue'),
  'businessPackage/pages/healthServer/deatil': () => import('./pages/CustomerCarePage.vue'),
  'businessPackage/pages/healthServer/fileDetail': () => import('./pages/CustomerFilePage.vue'),
  'businessPackage/pages/healthServer/newDetail': () => import('./pages/MemberPage.vue'),
  'healthPackage/pages/selectTester/selectTester': () => import('./pages/ManagedFilesPage.vue'),
  'healthPackage/pages/file/fileDetail/index': () => import('./pages/ManagedFilePage.vue'),
  'businessPackage/pages/healthServer/components/saveCustomerProfile': () =>
    import('./pages/CompleteProfilePage.vue'),
  'healthPackage/pages/addProfile/step': () => import('./pages/NewFilePage.vue'),
  'healthPackage/pages/file/editReport/index': () => import('./pages/EditFilePage.vue'),
  'businessPackage/pages/healthServer/report/physicalReport': () => import('./pages/PhysicalReportPage.vue'),
  'healthPackage/pages/report/reportDetail/reportDetail': () => import('./pages/ReportDetailPage.vue'),
} satisfies AreaRoutes<'health'>
