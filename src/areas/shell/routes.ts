import type { AreaRoutes } from '..'

export default {
  'pages/login/login': () => import('./pages/LoginPage.vue'),
  'adminPackage/pages/user/setting/index': () => import('./pages/SettingsPage.vue'),
} satisfies AreaRoutes<'shell'>
