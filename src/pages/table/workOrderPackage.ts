/*
 * Defines the pages of `workOrderPackage`, all in one area. The `const` type parameter of
 * `definePages` keeps each path as a literal type, so `RouteOf<'workOrders'>` accepts
 * `workOrderPackage/pages/canvas/canvas` but rejects a mistyped path at compile time. Empty
 * options mean that a page is no tab and needs an account.
 */
import { definePages } from './definePages'

export default definePages({
  workOrders: {
    'pages/workorderList/workorderList': {},
    'pages/workerConfirm/workerConfirm': {},
    'pages/workOrderDetail/workOrderDetail': {},
    'pages/completeSituation/completeSituation': {},
    'pages/startService/startService': {},
    'pages/formDetails/formDetails': {},
    'pages/fillinDynamic/fillinDynamic': {},
    'pages/completeTheService/completeTheService': {},
    'pages/applyReplenishment/applyReplenishment': {},
    'pages/acceptanceConfirm/acceptanceConfirm': {},
    'pages/canvas/canvas': {},
    'pages/orderReceiving/orderReceiving': {},
    'pages/applyNewCapabilities/applyNewCapabilities': {},
    'pages/applicationResult/applicationResult': {},
    'pages/failReason/failReason': {},
    'pages/submitScheme/submitScheme': {},
    'pages/viewScheme/viewScheme': {},
    'pages/voucherImg/voucherImg': {},
    'pages/receivingHall/receivingHall': {},
    'pages/worker/workerDetail/workerDetail': {},
    'pages/worker/workerList/workerList': {},
  },
})
