import type { AreaRoutes } from '..'

export default {
  'businessPackage/pages/healthServer/components/saveCustomerProfile': () =>
    import('./pages/CompleteProfilePage.vue'),
  'healthPackage/pages/addProfile/step': () => import('./pages/NewFilePage.vue'),
  'healthPackage/pages/file/editReport/index': () => import('./pages/EditFilePage.vue'),
  'businessPackage/pages/healthServer/report/physicalReport': () => import('./pages/PhysicalReportPage.vue'),
  'healthPackage/pages/report/reportDetail/reportDetail': () => import('./pages/ReportDetailPage.vue'),
} satisfies AreaRoutes<'health'>
