import type { AreaRoutes } from '..'

export default {
  'assetPackage/pages/applyCashout/applyCashout': () => import('./pages/wallet/IncomesPage.vue'),
  'assetPackage/pages/Withdrawal/Withdrawal': () => import('./pages/wallet/WithdrawalPage.vue'),
  'assetPackage/pages/cashInfo/inputInfo': () => import('./pages/wallet/BankAccountPage.vue'),
  'assetPackage/pages/authentication/authentication': () => import('./pages/wallet/RealNamePage.vue'),
  'assetPackage/pages/cashoutList/cashoutList': () => import('./pages/wallet/RequestsPage.vue'),
  'assetPackage/pages/withdrawalApplication/withdrawalApplication': () =>
    import('./pages/wallet/ReviewPage.vue'),
  'assetPackage/pages/withdrawalApplication/withdrawalDetails': () =>
    import('./pages/wallet/RequestPage.vue'),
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
