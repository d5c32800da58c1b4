/*
 * Maps the page paths of the charging area to the Vue components that show them. Each value is a
 * function around a dynamic import, so a page's code is only requested when its function is
 * called. Paths and component folders are grouped differently:
 * "devicePackage/pages/abnormal/index", for example, leads to the `lease` folder, so neither can
 * be derived from the other.
 */
import type { AreaRoutes } from '..'

/**
 * `satisfies` checks the table against the area's route type but keeps the exact keys in the
 * exported type. The import paths are literals so that the bundler can find each page. Take care
 * with "iotBoard" and "iotBoards": one letter decides between the managed site and the current
 * site.
 */
export default {
  'iotChargingPilePackage/pages/site/siteList/index': () => import('./pages/sites/SitesPage.vue'),
  'iotChargingPilePackage/pages/site/siteDetail/index': () => import('./pages/sites/SitePage.vue'),
  'iotChargingPilePackage/pages/device/deviceList/index': () => import('./pages/devices/DevicesPage.vue'),
  'iotChargingPilePackage/pages/device/deviceList/detail': () => import('./pages/devices/DevicePage.vue'),
  'iotChargingPilePackage/pages/faultReport/list': () => import('./pages/faults/FaultReportsPage.vue'),
  'iotChargingPilePackage/pages/faultReport/detail': () => import('./pages/faults/FaultReportPage.vue'),
  'iotChargingPilePackage/pages/faultReport/convert': () => import('./pages/faults/FaultConversionPage.vue'),
  'devicePackage/pages/enterprise/form': () => import('./pages/enterprise/NewEnterprisePage.vue'),
  'devicePackage/pages/lease/index': () => import('./pages/lease/LeasedDevicesPage.vue'),
  'devicePackage/pages/lease/detail': () => import('./pages/lease/LeasedDevicePage.vue'),
  'devicePackage/pages/abnormal/index': () => import('./pages/lease/AbnormalityPage.vue'),
  'devicePackage/pages/staff/index': () => import('./pages/staff/StaffListPage.vue'),
  'devicePackage/pages/staff/add': () => import('./pages/staff/NewStaffPage.vue'),
  'devicePackage/pages/staff/code': () => import('./pages/staff/StaffCodePage.vue'),
  'devicePackage/pages/staff/join': () => import('./pages/staff/JoinPage.vue'),
  'assetPackage/pages/dataBoard/iotBoard': () => import('./pages/boards/ManagedSitePage.vue'),
  'assetPackage/pages/dataBoard/iotBoards': () => import('./pages/boards/CurrentSitePage.vue'),
  'iotChargingPilePackage/pages/chargeOrder/index': () => import('./pages/orders/ChargeOrdersPage.vue'),
  'iotChargingPilePackage/pages/occupyOrder/index': () => import('./pages/orders/OccupyOrdersPage.vue'),
  'iotChargingPilePackage/pages/billingtemplate/index': () =>
    import('./pages/tariffs/BillingTemplatePage.vue'),
  'iotChargingPilePackage/pages/billingsettings/index': () =>
    import('./pages/tariffs/BillingSettingsPage.vue'),
} satisfies AreaRoutes<'charging'>
