/*
 * Maps this area's page path to a component loaded on demand.
 */
import type { AreaRoutes } from '..'

export default {
  'adminPackage/pages/mall/shopList/index': () => import('./pages/ShopListPage.vue'),
} satisfies AreaRoutes<'customers'>
