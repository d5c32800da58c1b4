import { is } from '@/common/codes'
import type { AreaRoutes } from '..'

export default {
  'assetPackage/pages/dataBoard/monTotalChart': () => import('./pages/board/MonthIncomePage.vue'),
  'assetPackage/pages/dataBoard/revenueTargetDeatil': () => import('./pages/board/TargetMonthsPage.vue'),
  'assetPackage/pages/dataBoard/components/couponItem': () => import('./pages/board/SampleCurvePage.vue'),
  'assetPackage/pages/dataBoard/index': () => import('./pages/board/DataBoardPage.vue'),

  'assetPackage/pages/performance/index': () => import('./pages/agents/MicroShopPage.vue'),
  'assetPackage/pages/teamAchievement/teamAchievement': ({ today }) =>
    is(today, 1) ? import('./pages/agents/TeamDayPage.vue') : import('./pages/agents/TeamMonthPage.vue'),
  'assetPackage/pages/teamAchievement/teamSaleAchievement': () => import('./pages/agents/OwnSalesPage.vue'),
  'assetPackage/pages/releaseDetail/releaseDetail': ({ type }) =>
    !type || is(type, 1)
      ? import('./pages/agents/PointsPage.vue')
      : import('./pages/agents/CommissionPage.vue'),
  'assetPackage/pages/historyPerformance/historyPerformance': () =>
    import('./pages/agents/IncomeHistoryPage.vue'),
  'assetPackage/pages/waitCoin/waitCoin': () => import('./pages/agents/PendingRewardsPage.vue'),
  'assetPackage/pages/upgrade/upgrade': () => import('./pages/agents/AgentCentrePage.vue'),
  'assetPackage/pages/subAgent/subAgent': () => import('./pages/agents/SubAgentsPage.vue'),
  'assetPackage/pages/fansCount/fansCount': () => import('./pages/agents/FansPage.vue'),
  'assetPackage/pages/troupe/index': () => import('./pages/agents/GroupLeadersPage.vue'),
  'assetPackage/pages/inviteStore/index': () => import('./pages/agents/ShopInvitationPage.vue'),
  'assetPackage/pages/materialStore/materialStore': () => import('./pages/agents/MaterialsPage.vue'),
  'assetPackage/pages/materialStore/materialDetails': () => import('./pages/agents/MaterialPage.vue'),

  'assetPackage/pages/applyCashout/applyCashout': () => import('./pages/wallet/WithdrawableIncomesPage.vue'),
  'assetPackage/pages/Withdrawal/Withdrawal': () => import('./pages/wallet/WithdrawalPage.vue'),
  'assetPackage/pages/cashInfo/inputInfo': () => import('./pages/wallet/BankAccountPage.vue'),
  'assetPackage/pages/authentication/authentication': () => import('./pages/wallet/RealNamePage.vue'),
  'assetPackage/pages/cashoutList/cashoutList': () => import('./pages/wallet/WithdrawRequestsPage.vue'),
  'assetPackage/pages/withdrawalApplication/withdrawalApplication': () =>
    import('./pages/wallet/WithdrawReviewPage.vue'),
  'assetPackage/pages/withdrawalApplication/withdrawalDetails': () =>
    import('./pages/wallet/WithdrawRequestPage.vue'),
  'assetPackage/pages/userBalance/userBalance': () => import('./pages/wallet/BalancePage.vue'),
  'assetPackage/pages/userBalance/new_userBalance': () => import('./pages/wallet/LeaseBalancePage.vue'),
  'assetPackage/pages/userIntegral/userIntegral': () => import('./pages/wallet/PointsPage.vue'),
  'assetPackage/pages/userIntegral/integralDetails': () => import('./pages/wallet/PointsHistoryPage.vue'),
  'assetPackage/pages/userBalance/recharge': () => import('./pages/wallet/RechargePage.vue'),
  'assetPackage/pages/userBalance/new_recharge': () => import('./pages/wallet/LeaseRechargePage.vue'),

  'adminPackage/pages/billingRecords/billingRecords': () => import('./pages/billing/BillingRecordsPage.vue'),
  'adminPackage/pages/billingRecords/billingDetails': () => import('./pages/billing/BillingPage.vue'),
  'adminPackage/pages/billingRecords/cardDetail': () => import('./pages/billing/CardBillingPage.vue'),
  'adminPackage/pages/settleCenter/index': () => import('./pages/billing/SettlementsPage.vue'),
  'adminPackage/pages/balance/balanceManage': () => import('./pages/billing/ShopBalancePage.vue'),
  'adminPackage/pages/balance/payResult': () => import('./pages/billing/TopUpDonePage.vue'),
  'adminPackage/pages/balance/payRecord': () => import('./pages/billing/TopUpsPage.vue'),
  'assetPackage/pages/invoiceManager/invoiceManager': () => import('./pages/billing/InvoicesPage.vue'),
  'assetPackage/pages/request_ticket/request_ticket': () => import('./pages/billing/InvoiceOrdersPage.vue'),
} satisfies AreaRoutes<'finance'>
