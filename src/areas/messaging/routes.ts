import type { AreaRoutes } from '..'

const elsewhere = () => import('./pages/ElsewherePage.vue')

export default {
  'pages/message/list/index': () => import('./pages/PersonalChatsPage.vue'),
  'pages/message/chat/index': () => import('./pages/PersonalChatPage.vue'),
  'timPackage/pages/TUI-Chat/chat': () => import('./pages/ChatPage.vue'),

  'timPackage/pages/TUI-Login/login': elsewhere,
  'timPackage/pages/TUI-Index/index': elsewhere,
  'timPackage/pages/TUI-Conversation/create-conversation/create': elsewhere,
  'timPackage/pages/TUI-Group/create-group/create': elsewhere,
  'timPackage/pages/TUI-Group/join-group/join': elsewhere,
  'timPackage/pages/TUI-User-Center/about/about': elsewhere,
  'timPackage/pages/TUI-User-Center/cancel/cancel': elsewhere,
  'timPackage/pages/TUI-User-Center/mine/mine': elsewhere,
  'timPackage/pages/TUI-User-Center/personal/personal': elsewhere,
  'timPackage/pages/TUI-User-Center/webview/webview': () => import('./pages/WebAddressPage.vue'),
} satisfies AreaRoutes<'messaging'>
