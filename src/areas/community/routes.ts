import type { AreaRoutes } from '..'

export default {
  'findPackage/pages/themeDetail/themeDetail': () => import('./pages/PostPage.vue'),
  'findPackage/pages/homepage/homepage': () => import('./pages/AuthorPage.vue'),
} satisfies AreaRoutes<'community'>
