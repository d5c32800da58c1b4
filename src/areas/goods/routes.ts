import type { AreaRoutes } from '..'

export default {
  'adminPackage/pages/mall/goodsspu/list': () => import('./pages/GoodsListPage.vue'),
} satisfies AreaRoutes<'goods'>
