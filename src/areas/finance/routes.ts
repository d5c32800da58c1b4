import type { AreaRoutes } from '..'

export default {
  'assetPackage/pages/dataBoard/index': () => import('./pages/board/DataBoardPage.vue'),
} satisfies AreaRoutes<'finance'>
