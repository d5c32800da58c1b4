import type { AreaRoutes } from '..'

export default {
  'adminPackage/pages/mall/order/list': () => import('./pages/GoodsOrdersPage.vue'),
  'adminPackage/pages/mall/order/detail': () => import('./pages/OrderPage.vue'),
  'adminPackage/pages/mall/order/logisticsForm': () => import('./pages/ShippingPage.vue'),
  'adminPackage/pages/mall/order/logistics': () => import('./pages/ParcelsPage.vue'),
  'adminPackage/pages/mall/order/groupHeadList': () => import('./pages/GroupOrdersPage.vue'),
  'adminPackage/pages/mall/serveOrder/index': () => import('./pages/ServiceOrdersPage.vue'),
  'adminPackage/pages/mall/comboOrder/index': () => import('./pages/ComboOrdersPage.vue'),
  'adminPackage/pages/mall/equityOrderList/index': () => import('./pages/EquityOrdersPage.vue'),
  'adminPackage/pages/mall/equityOrderList/quanyilist': () => import('./pages/ConsultationOrdersPage.vue'),
  'adminPackage/pages/mall/equityOrderList/orderconsult': () => import('./pages/ConsultationsPage.vue'),
  'adminPackage/pages/mall/equityOrderList/orderconsultdatail': () => import('./pages/ConsultationPage.vue'),
  'adminPackage/pages/mall/orderrefunds/list': () => import('./pages/RefundsPage.vue'),
  'adminPackage/pages/mall/refndsGoods/index': () => import('./pages/ReturnsPage.vue'),
  'adminPackage/pages/mall/orderrefunds/detail': () => import('./pages/AfterSalesPage.vue'),
  'adminPackage/pages/logistics/list/list': () => import('./pages/LoadingPlansPage.vue'),
  'adminPackage/pages/logistics/add/add': () => import('./pages/NewPlanPage.vue'),
  'adminPackage/pages/logistics/logisticsInfo/logisticsInfo': () => import('./pages/LoadingPlanPage.vue'),
  'adminPackage/pages/logistics/waybillDetails/waybillDetails': () => import('./pages/PastPlanPage.vue'),
  'adminPackage/pages/logistics/inventoryRecords/inventoryRecords': () =>
    import('./pages/DeliveryNotesPage.vue'),
  'adminPackage/pages/logistics/logisticsDetails/logisticsDetails': () =>
    import('./pages/DeliveryNotePage.vue'),
  'adminPackage/pages/logistics/waybill/waybill': () => import('./pages/WaybillPage.vue'),
  'adminPackage/pages/logistics/operation/operation': () => import('./pages/HandOverPage.vue'),
  'adminPackage/pages/logistics/waybillHistory/waybillHistory': () => import('./pages/PastPlansPage.vue'),
  'adminPackage/pages/logistics/wayCollection/wayCollection': () =>
    import('./pages/CollectionMethodsPage.vue'),
  'adminPackage/pages/logistics/paymentOffline/paymentOffline': () =>
    import('./pages/OfflineCollectionPage.vue'),
  'adminPackage/pages/logistics/paymentOnline/paymentOnline': () => import('./pages/CollectionCodePage.vue'),
  'businessPackage/pages/groupMeal/orderList': () => import('./pages/GroupMealOrdersPage.vue'),
  'businessPackage/pages/foodPickUpOrder/index': () => import('./pages/SelfPickupsPage.vue'),
  'businessPackage/pages/leaseGoods/orderList/logisticsForm': () => import('./pages/ShippingPage.vue'),
} satisfies AreaRoutes<'orders'>
