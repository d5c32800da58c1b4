import type { AreaRoutes } from '..'

export default {
  'iotChargingPilePackage/pages/billingtemplate/index': () =>
    import('./pages/tariffs/BillingTemplatePage.vue'),
  'iotChargingPilePackage/pages/billingsettings/index': () =>
    import('./pages/tariffs/BillingSettingsPage.vue'),
} satisfies AreaRoutes<'charging'>
