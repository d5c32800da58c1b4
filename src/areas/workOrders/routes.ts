/*
 * Maps the page paths of the work order area to functions that import the page components. An
 * import starts only when its function is called, so the table itself loads no page. The
 * acceptance path serves two components, and `edition.isRepair` is read at the time of the call to
 * choose between them.
 */
import type { AreaRoutes } from '..'
import { edition } from './records/edition'

/**
 * The keys are the paths that callers pass to `open`, e.g. `openOffer` reaches OrderReceivingPage
 * through the path ending in orderReceiving, so a key and its callers must change together. Paths
 * and components often have different names: failReason loads FailedReviewPage. `satisfies` checks
 * the table against `AreaRoutes` but keeps the exact keys in its type.
 */
export default {
  'workOrderPackage/pages/applyReplenishment/applyReplenishment': () => import('./pages/TopUpEditorPage.vue'),
  'workOrderPackage/pages/applicationResult/applicationResult': () => import('./pages/TopUpsPage.vue'),
  'workOrderPackage/pages/failReason/failReason': () => import('./pages/FailedReviewPage.vue'),
  'workOrderPackage/pages/submitScheme/submitScheme': () => import('./pages/SchemeEditorPage.vue'),
  'workOrderPackage/pages/viewScheme/viewScheme': () => import('./pages/SchemePage.vue'),
  'workOrderPackage/pages/workorderList/workorderList': () => import('./pages/WorkOrdersPage.vue'),
  'workOrderPackage/pages/receivingHall/receivingHall': () => import('./pages/ReceivingHallPage.vue'),
  'workOrderPackage/pages/applyNewCapabilities/applyNewCapabilities': () =>
    import('./pages/NewAbilitiesPage.vue'),
  'workOrderPackage/pages/orderReceiving/orderReceiving': () => import('./pages/OrderReceivingPage.vue'),
  'workOrderPackage/pages/voucherImg/voucherImg': () => import('./pages/CredentialsPage.vue'),
  'workOrderPackage/pages/worker/workerList/workerList': () => import('./pages/WorkersPage.vue'),
  'workOrderPackage/pages/workerConfirm/workerConfirm': () => import('./pages/ConfirmOrderPage.vue'),
  'workOrderPackage/pages/startService/startService': () => import('./pages/StartServicePage.vue'),
  'workOrderPackage/pages/fillinDynamic/fillinDynamic': () => import('./pages/ReportProgressPage.vue'),
  'workOrderPackage/pages/completeTheService/completeTheService': () =>
    import('./pages/CompleteServicePage.vue'),
  'workOrderPackage/pages/workOrderDetail/workOrderDetail': () => import('./pages/WorkOrderPage.vue'),
  'workOrderPackage/pages/acceptanceConfirm/acceptanceConfirm': () =>
    edition.isRepair
      ? import('./pages/RepairAcceptancePage.vue')
      : import('./pages/ServiceAcceptancePage.vue'),
  'workOrderPackage/pages/canvas/canvas': () => import('./pages/SignaturePage.vue'),
  'workOrderPackage/pages/formDetails/formDetails': () => import('./pages/FilledFormPage.vue'),
  'workOrderPackage/pages/completeSituation/completeSituation': () => import('./pages/ProgressPage.vue'),
  'workOrderPackage/pages/worker/workerDetail/workerDetail': () => import('./pages/WorkerPage.vue'),
} satisfies AreaRoutes<'workOrders'>
