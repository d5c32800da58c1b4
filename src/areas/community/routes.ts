import type { AreaRoutes } from '..'

export default {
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
