import type { AreaRoutes } from '..'

export default {
  'healthPackage/pages/selectTester/selectTester': () => import('./pages/KeptFilesPage.vue'),
  'healthPackage/pages/file/fileDetail/index': () => import('./pages/KeptFilePage.vue'),
} satisfies AreaRoutes<'health'>
