import type { AreaRoutes } from '..'

export default {
  'assetPackage/pages/dataBoard/monTotalChart': () => import('./pages/board/MonthIncomePage.vue'),
  'assetPackage/pages/dataBoard/revenueTargetDeatil': () => import('./pages/board/TargetMonthsPage.vue'),
  'assetPackage/pages/dataBoard/components/couponItem': () => import('./pages/board/SampleCurvePage.vue'),
  'assetPackage/pages/dataBoard/index': () => import('./pages/board/DataBoardPage.vue'),
  'adminPackage/pages/billingRecords/billingRecords': () => import('./pages/billing/BillingRecordsPage.vue'),
  'adminPackage/pages/billingRecords/billingDetails': () => import('./pages/billing/BillingPage.vue'),
  'adminPackage/pages/billingRecords/cardDetail': () => import('./pages/billing/CardBillingPage.vue'),
  'adminPackage/pages/settleCenter/index': () => import('./pages/billing/SettlementsPage.vue'),
  'adminPackage/pages/balance/balanceManage': () => import('./pages/billing/ShopBalancePage.vue'),
  'adminPackage/pages/balance/payResult': () => import('./pages/billing/TopUpDonePage.vue'),
  'adminPackage/pages/balance/payRecord': () => import('./pages/billing/TopUpsPage.vue'),
  'assetPackage/pages/invoiceManager/invoiceManager': () => import('./pages/billing/InvoicesPage.vue'),
  'assetPackage/pages/request_ticket/request_ticket': () => import('./pages/billing/InvoiceOrdersPage.vue'),
  'assetPackage/pages/inviteStore/index': () => import('./pages/agents/ShopInvitationPage.vue'),
  'assetPackage/pages/materialStore/materialStore': () => import('./pages/agents/MaterialsPage.vue'),
  'assetPackage/pages/materialStore/materialDetails': () => import('./pages/agents/MaterialPage.vue'),
} satisfies AreaRoutes<'finance'>
