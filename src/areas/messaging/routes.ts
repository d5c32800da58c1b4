import type { AreaRoutes } from '..'

export default {
  'pages/message/list/index': () => import('./pages/PersonalChatsPage.vue'),
  'pages/message/chat/index': () => import('./pages/PersonalChatPage.vue'),
  'timPackage/pages/TUI-Chat/chat': () => import('./pages/ChatPage.vue'),
} satisfies AreaRoutes<'messaging'>
