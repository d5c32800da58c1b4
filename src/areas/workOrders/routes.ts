import type { AreaRoutes } from '..'

export default {
  'workOrderPackage/pages/workorderList/workorderList': () => import('./pages/WorkOrdersPage.vue'),
  'workOrderPackage/pages/receivingHall/receivingHall': () => import('./pages/ReceivingHallPage.vue'),
  'workOrderPackage/pages/applyNewCapabilities/applyNewCapabilities': () =>
    import('./pages/NewAbilitiesPage.vue'),
  'workOrderPackage/pages/orderReceiving/orderReceiving': () => import('./pages/OrderReceivingPage.vue'),
  'workOrderPackage/pages/voucherImg/voucherImg': () => import('./pages/CredentialsPage.vue'),
  'workOrderPackage/pages/worker/workerList/workerList': () => import('./pages/WorkersPage.vue'),
  'workOrderPackage/pages/worker/workerDetail/workerDetail': () => import('./pages/WorkerPage.vue'),
} satisfies AreaRoutes<'workOrders'>
