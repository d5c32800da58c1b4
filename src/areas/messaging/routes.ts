import type { AreaRoutes } from '..'

export default {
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
} satisfies AreaRoutes<'messaging'>
