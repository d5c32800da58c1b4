import type { AreaRoutes } from '..'

export default {
  'iotChargingPilePackage/pages/faultReport/list': () => import('./pages/faults/FaultReportsPage.vue'),
  'iotChargingPilePackage/pages/faultReport/detail': () => import('./pages/faults/FaultReportPage.vue'),
  'iotChargingPilePackage/pages/faultReport/convert': () => import('./pages/faults/FaultConversionPage.vue'),
} satisfies AreaRoutes<'charging'>
