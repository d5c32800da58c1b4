import type { AreaRoutes } from '..'

export default {
  'microClass/pages/themeCreate/publish': () => import('./pages/PublishCreationPage.vue'),
} satisfies AreaRoutes<'community'>
