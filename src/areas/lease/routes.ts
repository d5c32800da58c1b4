/*
 * Maps page paths to functions that import the page components, so the code of a page loads only
 * when its function is called.
 */
import type { AreaRoutes } from '..'

export default {
  'businessPackage/pages/leaseGoods/addGoods/index': () => import('./pages/LeaseGoodsEditorPage.vue'),
  'businessPackage/pages/leaseGoods/goodsList/goodsList': () => import('./pages/LeaseGoodsListPage.vue'),
  'businessPackage/pages/leaseGoods/orderList/list': () => import('./pages/LeaseOrdersPage.vue'),
  'businessPackage/pages/leaseGoods/orderList/detail': () => import('./pages/LeaseOrderPage.vue'),
} satisfies AreaRoutes<'lease'>
