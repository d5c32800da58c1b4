import type { AreaRoutes } from '..'

export default {
  'businessPackage/pages/leaseGoods/addGoods/index': () => import('./pages/LeaseGoodsEditorPage.vue'),
  'businessPackage/pages/leaseGoods/goodsList/goodsList': () => import('./pages/LeaseGoodsListPage.vue'),
} satisfies AreaRoutes<'lease'>
