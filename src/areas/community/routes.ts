import type { AreaRoutes } from '..'

export default {
  'microClass/pages/themeCreate/myCreate': () => import('./pages/CreationsPage.vue'),
} satisfies AreaRoutes<'community'>
