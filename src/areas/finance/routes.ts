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
} satisfies AreaRoutes<'finance'>
