import type { AreaRoutes } from '..'

export default {
  'businessPackage/pages/businessCard/businessCardList': () => import('./pages/CardsPage.vue'),
  'businessPackage/pages/businessCard/businessCardDeatil': () => import('./pages/CardPage.vue'),
} satisfies AreaRoutes<'community'>
