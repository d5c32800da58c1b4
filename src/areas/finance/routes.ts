import type { AreaRoutes } from '..'

export default {
  'adminPackage/pages/billingRecords/billingRecords': () => import('./pages/billing/BillingRecordsPage.vue'),
  'adminPackage/pages/billingRecords/billingDetails': () => import('./pages/billing/BillingPage.vue'),
  'adminPackage/pages/billingRecords/cardDetail': () => import('./pages/billing/CardBillingPage.vue'),
  'adminPackage/pages/settleCenter/index': () => import('./pages/billing/SettlementsPage.vue'),
} satisfies AreaRoutes<'finance'>
