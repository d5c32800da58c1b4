/*
 * Maps the page paths of the counter area to functions that import the page components. A
 * component is loaded only when its function is called, so importing this table doesn't load the
 * pages themselves.
 */
import type { AreaRoutes } from '..'

/**
 * `satisfies` checks the table against the route type of this area while the object keeps its own,
 * more exact type.
 */
export default {
  'adminPackage/pages/checkstand/index': () => import('./pages/CounterPage.vue'),
  'adminPackage/pages/checkstand/codePay': () => import('./pages/PayCodePage.vue'),
  'adminPackage/pages/checkstand/paySuccess': () => import('./pages/PaidPage.vue'),
  'businessPackage/pages/card/cardOptionManage/index': () => import('./pages/CardProductsPage.vue'),
  'businessPackage/pages/card/cardInfo/index': () => import('./pages/CardProductEditorPage.vue'),
  'businessPackage/pages/card/cardInfo/detail': () => import('./pages/CardHoldersPage.vue'),
  'businessPackage/pages/card/cardInfo/userDetail': () => import('./pages/HeldCardPage.vue'),
  'businessPackage/pages/card/userCardRecord/index': () => import('./pages/ServiceUsesPage.vue'),
  'businessPackage/pages/card/userCardRecord/detail': () => import('./pages/ServiceUsePage.vue'),
  'businessPackage/pages/salescardOrder/index': () => import('./pages/CardSalesPage.vue'),
  'businessPackage/pages/salescardOrder/detail': () => import('./pages/SoldCardPage.vue'),
  'businessPackage/pages/salescardOrder/serverList': () => import('./pages/SoldCardUsesPage.vue'),
} satisfies AreaRoutes<'counter'>
