import type { AreaRoutes } from '..'

const elsewhere = () => import('./pages/ElsewherePage.vue')

export default {
  'pages/message/conversation/conversation': () => import('./pages/ConversationsPage.vue'),
  'timPackage/pages/TUI-Conversation/conversation/conversation': () => import('./pages/MessagesPage.vue'),
  'timPackage/pages/message/list': () => import('./pages/NoticesPage.vue'),
  'pages/message/list/index': () => import('./pages/PersonalChatsPage.vue'),
  'pages/message/chat/index': () => import('./pages/PersonalChatPage.vue'),
  'timPackage/pages/TUI-Chat/chat': () => import('./pages/ChatPage.vue'),
  'timPackage/pages/TUI-Group/TUI-Group-Profile/TUI-Group-Profile': () =>
    import('./pages/groups/GroupPage.vue'),
  'timPackage/pages/TUI-Group/inviteGroup/inviteGroup': () => import('./pages/groups/InvitationPage.vue'),
  'timPackage/pages/TUI-Firends/TUI-Firends-List/TUI-Firends-List': () =>
    import('./pages/contacts/ContactsPage.vue'),
  'timPackage/pages/TUI-Firends/TUI-Add-Firend/TUI-Add-Firend': () =>
    import('./pages/contacts/FindFriendPage.vue'),
  'timPackage/pages/TUI-Firends/TUI-User-Profile/TUI-User-Profile': () =>
    import('./pages/contacts/FoundPersonPage.vue'),
  'timPackage/pages/TUI-Firends/TUI-Firend-Profile/TUI-Firend-Profile': () =>
    import('./pages/contacts/FriendPage.vue'),
  'timPackage/pages/TUI-Firends/TUI-Firend-Application/TUI-Firend-Application': () =>
    import('./pages/contacts/ApplicationsPage.vue'),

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
