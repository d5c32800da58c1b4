import type { AreaRoutes } from '..'
import { edition } from './records/edition'

export default {
  'workOrderPackage/pages/workorderList/workorderList': () => import('./pages/WorkOrdersPage.vue'),
  'workOrderPackage/pages/receivingHall/receivingHall': () => import('./pages/ReceivingHallPage.vue'),
  'workOrderPackage/pages/applyNewCapabilities/applyNewCapabilities': () =>
    import('./pages/NewAbilitiesPage.vue'),
  'workOrderPackage/pages/voucherImg/voucherImg': () => import('./pages/CredentialsPage.vue'),
  'workOrderPackage/pages/worker/workerList/workerList': () => import('./pages/WorkersPage.vue'),
  'workOrderPackage/pages/workOrderDetail/workOrderDetail': () => import('./pages/WorkOrderPage.vue'),
  'workOrderPackage/pages/acceptanceConfirm/acceptanceConfirm': () =>
    edition.isRepair
      ? import('./pages/RepairAcceptancePage.vue')
      : import('./pages/ServiceAcceptancePage.vue'),
  'workOrderPackage/pages/canvas/canvas': () => import('./pages/SignaturePage.vue'),
} satisfies AreaRoutes<'workOrders'>
