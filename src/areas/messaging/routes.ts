import type { AreaRoutes } from '..'

export default {
  'pages/message/conversation/conversation': () => import('./pages/ConversationsPage.vue'),
  'timPackage/pages/TUI-Conversation/conversation/conversation': () => import('./pages/MessagesPage.vue'),
  'timPackage/pages/message/list': () => import('./pages/NoticesPage.vue'),
  'pages/message/list/index': () => import('./pages/PersonalChatsPage.vue'),
  'pages/message/chat/index': () => import('./pages/PersonalChatPage.vue'),
  'timPackage/pages/TUI-Chat/chat': () => import('./pages/ChatPage.vue'),
} satisfies AreaRoutes<'messaging'>
