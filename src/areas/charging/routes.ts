import type { AreaRoutes } from '..'

export default {
  'assetPackage/pages/dataBoard/iotBoard': () => import('./pages/boards/ManagedSitePage.vue'),
  'assetPackage/pages/dataBoard/iotBoards': () => import('./pages/boards/OwnSitePage.vue'),

  'iotChargingPilePackage/pages/chargeOrder/index': () => import('./pages/orders/ChargeOrdersPage.vue'),
  'iotChargingPilePackage/pages/occupyOrder/index': () => import('./pages/orders/OccupyOrdersPage.vue'),
} satisfies AreaRoutes<'charging'>
