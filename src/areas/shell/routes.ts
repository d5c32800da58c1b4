import type { AreaRoutes } from '..'

export default {
  'adminPackage/pages/user/setting/index': () => import('./pages/SettingsPage.vue'),
} satisfies AreaRoutes<'shell'>
