import type { AreaRoutes } from '..'

export default {
  'devicePackage/pages/enterprise/form': () => import('./pages/enterprise/NewEnterprisePage.vue'),
  'devicePackage/pages/lease/index': () => import('./pages/lease/LeasedDevicesPage.vue'),
  'devicePackage/pages/lease/detail': () => import('./pages/lease/LeasedDevicePage.vue'),
  'devicePackage/pages/abnormal/index': () => import('./pages/lease/AbnormalityPage.vue'),
} satisfies AreaRoutes<'charging'>
