import type { AreaRoutes } from '..'

export default {
  'iotChargingPilePackage/pages/site/siteList/index': () => import('./pages/sites/SitesPage.vue'),
  'iotChargingPilePackage/pages/site/siteDetail/index': () => import('./pages/sites/SitePage.vue'),
  'iotChargingPilePackage/pages/device/deviceList/index': () => import('./pages/devices/DevicesPage.vue'),
  'iotChargingPilePackage/pages/device/deviceList/detail': () => import('./pages/devices/DevicePage.vue'),
} satisfies AreaRoutes<'charging'>
