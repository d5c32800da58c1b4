import type { AreaRoutes } from '..'

export default {
  'timPackage/pages/TUI-Chat/chat': () => import('./pages/ChatPage.vue'),
} satisfies AreaRoutes<'messaging'>
