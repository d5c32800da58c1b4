import type { AreaRoutes } from '..'

export default {
  'adminPackage/pages/mall/goodsspu/list': () => import('./pages/GoodsListPage.vue'),
  'adminPackage/pages/mall/goodsspu/modifyPrice': () => import('./pages/ModifyPricePage.vue'),
  'adminPackage/pages/mall/addGoods/selectSpec': () => import('./pages/ChooseSpecsPage.vue'),
  'adminPackage/pages/mall/addGoods/selectSpecValue': () => import('./pages/SkuPricesPage.vue'),
  'adminPackage/pages/skuManagement/index': () => import('./pages/SpecsPage.vue'),
  'adminPackage/pages/mall/goodsappraises/list': () => import('./pages/ReviewsPage.vue'),
  'businessPackage/pages/templateFreight/index': () => import('./pages/FreightTemplatesPage.vue'),
  'adminPackage/pages/mall/distributionGoods/list': () => import('./pages/ConsignedGoodsPage.vue'),
  'adminPackage/pages/mall/distributionGoods/marketCargoes': () => import('./pages/SourceMarketPage.vue'),
  'adminPackage/pages/mall/distributionGoods/groundingGoods': () =>
    import('./pages/ConsignedGoodsEditorPage.vue'),
  'adminPackage/pages/mall/distributionGoods/order': () => import('./pages/ConsignedOrdersPage.vue'),
  'businessPackage/pages/goodsIbrary/index': () => import('./pages/GoodsLibraryPage.vue'),
  'businessPackage/pages/goodsIbrary/grounding': () => import('./pages/LibraryImportPage.vue'),
  'adminPackage/pages/goodscategory/index': () => import('./pages/ShopCategoriesPage.vue'),
  'adminPackage/pages/mall/addGoods/index': () => import('./pages/GoodsEditorPage.vue'),
  'businessPackage/pages/groupMeal/addGroupMealGoods': () => import('./pages/GroupMealEditorPage.vue'),
  'adminPackage/pages/mall/goodsspu/foodList': () => import('./pages/DishListPage.vue'),
  'businessPackage/pages/groupMeal/goods': () => import('./pages/GroupMealListPage.vue'),
  'adminPackage/pages/mall/goodsspu/goodsData': () => import('./pages/GoodsFiguresPage.vue'),
  'adminPackage/pages/mall/goodsspu/detail': () => import('./pages/GoodsDetailPage.vue'),
} satisfies AreaRoutes<'goods'>
