import type { AreaRoutes } from '..'

export default {
  'findPackage/pages/publishTheme/publishTheme': () => import('./pages/PublishPostPage.vue'),
  'findPackage/pages/find/find': () => import('./pages/FeedPage.vue'),
  'findPackage/pages/themeActivity/themeActivity': () => import('./pages/TopicPage.vue'),
} satisfies AreaRoutes<'community'>
