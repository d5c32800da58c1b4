import type { AreaRoutes } from '..'

export default {
  'findPackage/pages/publishTheme/publishTheme': () => import('./pages/PublishPostPage.vue'),
} satisfies AreaRoutes<'community'>
