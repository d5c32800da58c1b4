import type { AreaRoutes } from '..'

export default {
  'workOrderPackage/pages/workorderList/workorderList': () => import('./pages/WorkOrdersPage.vue'),
  'workOrderPackage/pages/receivingHall/receivingHall': () => import('./pages/ReceivingHallPage.vue'),
  'workOrderPackage/pages/applyNewCapabilities/applyNewCapabilities': () =>
    import('./pages/NewAbilitiesPage.vue'),
  'workOrderPackage/pages/voucherImg/voucherImg': () => import('./pages/CredentialsPage.vue'),
  'workOrderPackage/pages/worker/workerList/workerList': () => import('./pages/WorkersPage.vue'),
  'workOrderPackage/pages/formDetails/formDetails': () => import('./pages/FilledFormPage.vue'),
  'workOrderPackage/pages/completeSituation/completeSituation': () => import('./pages/ProgressPage.vue'),
} satisfies AreaRoutes<'workOrders'>
