import type { AreaRoutes } from '..'

export default {
  'businessPackage/pages/businessCard/businessAdmin': () => import('./pages/CardMenuPage.vue'),
  'businessPackage/pages/businessCard/businessCardInformation': () =>
    import('./pages/CardInformationPage.vue'),
  'businessPackage/pages/businessCard/recommendGoods': () => import('./pages/CardGoodsPage.vue'),
  'businessPackage/pages/businessCard/newsTrends': () => import('./pages/LatestPostsPage.vue'),
  'microClass/pages/themeCreate/publish': () => import('./pages/PublishCreationPage.vue'),
  'microClass/pages/themeCreate/myCreate': () => import('./pages/CreationsPage.vue'),
  'findPackage/pages/themeDetail/themeDetail': () => import('./pages/PostPage.vue'),
  'findPackage/pages/homepage/homepage': () => import('./pages/AuthorPage.vue'),
  'findPackage/pages/publishTheme/publishTheme': () => import('./pages/PublishPostPage.vue'),
  'findPackage/pages/find/find': () => import('./pages/FeedPage.vue'),
  'findPackage/pages/themeActivity/themeActivity': () => import('./pages/TopicPage.vue'),
  'businessPackage/pages/businessCard/businessCardList': () => import('./pages/CardsPage.vue'),
  'businessPackage/pages/businessCard/businessCardDeatil': () => import('./pages/CardPage.vue'),
} satisfies AreaRoutes<'community'>
