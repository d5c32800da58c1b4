import type { AreaRoutes } from '..'

export default {
  'adminPackage/pages/mall/coupon/couponinfo': () => import('./pages/CouponsPage.vue'),
  'adminPackage/pages/mall/coupon/couponAdd': () => import('./pages/CouponEditorPage.vue'),
  'adminPackage/pages/mall/coupon/couponuserDetail': () => import('./pages/CouponClaimsPage.vue'),
  'adminPackage/pages/mall/coupon/couponuser': () => import('./pages/CouponClaimsPage.vue'),
  'adminPackage/pages/mall/coupon/counponinfo-detail': () => import('./pages/CouponPage.vue'),
  'adminPackage/pages/mall/couponOrder/couponOrder': () => import('./pages/CouponOrdersPage.vue'),
  'adminPackage/pages/dailyGodScroll/index': () => import('./pages/DailyCouponsPage.vue'),
  'adminPackage/pages/dailyGodScroll/apply': () => import('./pages/DailyCouponPage.vue'),
  'adminPackage/pages/dailyGodScroll/checkDeatil': () => import('./pages/DailyCouponFiguresPage.vue'),
  'adminPackage/pages/mall/daydayCoupon/index': () => import('./pages/SampleDailyCouponsPage.vue'),
  'adminPackage/pages/mall/fullDecrement/fullDecrement': () => import('./pages/ReductionsPage.vue'),
  'adminPackage/pages/mall/fullDecrement/singleItemMarketing/singleItemMarketing': () =>
    import('./pages/ReductionEditorPage.vue'),
  'adminPackage/pages/mall/fullDecrement/activityDetails/activityDetails': () =>
    import('./pages/ReductionPage.vue'),
  'adminPackage/pages/mall/fullDecrement/successCreate/successCreate': () =>
    import('./pages/ReductionSavedPage.vue'),
  'adminPackage/pages/mall/halfPrice/index': () => import('./pages/HalfPricesPage.vue'),
  'adminPackage/pages/mall/halfPrice/form': () => import('./pages/HalfPriceEditorPage.vue'),
  'adminPackage/pages/mall/halfPrice/detail': () => import('./pages/HalfPricePage.vue'),
  'adminPackage/pages/mall/halfPrice/success': () => import('./pages/HalfPriceSavedPage.vue'),
  'adminPackage/pages/mall/groupon/grouponinfo': () => import('./pages/GrouponsPage.vue'),
  'adminPackage/pages/mall/addPing/index': () => import('./pages/GrouponEditorPage.vue'),
  'adminPackage/pages/mall/groupon/grouponuser': () => import('./pages/GrouponGroupsPage.vue'),
  'adminPackage/pages/mall/bargain/bargaininfo': () => import('./pages/BargainsPage.vue'),
  'adminPackage/pages/mall/addBargain/index': () => import('./pages/BargainEditorPage.vue'),
  'adminPackage/pages/mall/bargain/bargainuser': () => import('./pages/BargainRunsPage.vue'),
  'adminPackage/pages/mall/bargain/bargainuser-detail': () => import('./pages/BargainRunPage.vue'),
  'adminPackage/pages/mall/seckill/seckillinfo': () => import('./pages/SeckillsPage.vue'),
  'adminPackage/pages/mall/addSeckill/index': () => import('./pages/SeckillEditorPage.vue'),
  'adminPackage/pages/mall/seckill/seckillhall': () => import('./pages/SeckillHallsPage.vue'),
  'adminPackage/pages/mall/addSeckill/list': () => import('./pages/SeckillHallEditorPage.vue'),
  'adminPackage/pages/mall/turntable/turntableManage': () => import('./pages/LuckyWheelsPage.vue'),
  'adminPackage/pages/mall/points/pointsconfig': () => import('./pages/PointsRulesPage.vue'),
  'adminPackage/pages/mall/points/pointsrecord': () => import('./pages/PointsRecordsPage.vue'),
} satisfies AreaRoutes<'marketing'>
