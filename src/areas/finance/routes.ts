import type { AreaRoutes } from '..'

export default {
  'assetPackage/pages/dataBoard/monTotalChart': () => import('./pages/board/MonthIncomePage.vue'),
  'assetPackage/pages/dataBoard/revenueTargetDeatil': () => import('./pages/board/TargetMonthsPage.vue'),
  'assetPackage/pages/dataBoard/components/couponItem': () => import('./pages/board/SampleCurvePage.vue'),
  'assetPackage/pages/dataBoard/index': () => import('./pages/board/DataBoardPage.vue'),
} satisfies AreaRoutes<'finance'>
