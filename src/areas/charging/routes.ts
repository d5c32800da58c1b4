import type { AreaRoutes } from '..'

export default {
  'iotChargingPilePackage/pages/site/siteList/index': () => import('./pages/sites/SitesPage.vue'),
  'iotChargingPilePackage/pages/site/siteDetail/index': () => import('./pages/sites/SitePage.vue'),
  'iotChargingPilePackage/pages/device/deviceList/index': () => import('./pages/devices/DevicesPage.vue'),
  'iotChargingPilePackage/pages/device/deviceList/detail': () => import('./pages/devices/DevicePage.vue'),
  'devicePackage/pages/enterprise/form': () => import('./pages/enterprise/NewEnterprisePage.vue'),
  'devicePackage/pages/lease/index': () => import('./pages/lease/LeasedDevicesPage.vue'),
  'devicePackage/pages/lease/detail': () => import('./pages/lease/LeasedDevicePage.vue'),
  'devicePackage/pages/abnormal/index': () => import('./pages/lease/AbnormalityPage.vue'),
} satisfies AreaRoutes<'charging'>
