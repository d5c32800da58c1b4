/*
 * Maps the paths of the messaging pages to functions that import their components. A component's
 * module is requested only when its function is called, so listing a page here doesn't load it.
 * Several paths share one function and so lead to the same component. The type import is erased
 * when the code is built, so this module doesn't load its parent at run time.
 */
import type { AreaRoutes } from '..'

/**
 * Shared by the paths that have no page of their own here. Repeated calls load the module once,
 * because `import()` returns the same module each time.
 */
const redirectPage = () => import('./pages/RedirectPage.vue')

/**
 * `satisfies` checks the table against the area's route type but keeps the exact keys in the
 * exported type, which an annotation would widen. The paths are plain strings, so their spelling
 * and capitals must stay as they are. The webview path at the end has its own page, unlike the
 * user center paths before it.
 */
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

  'timPackage/pages/TUI-Login/login': redirectPage,
  'timPackage/pages/TUI-Index/index': redirectPage,
  'timPackage/pages/TUI-Conversation/create-conversation/create': redirectPage,
  'timPackage/pages/TUI-Group/create-group/create': redirectPage,
  'timPackage/pages/TUI-Group/join-group/join': redirectPage,
  'timPackage/pages/TUI-User-Center/about/about': redirectPage,
  'timPackage/pages/TUI-User-Center/cancel/cancel': redirectPage,
  'timPackage/pages/TUI-User-Center/mine/mine': redirectPage,
  'timPackage/pages/TUI-User-Center/personal/personal': redirectPage,
  'timPackage/pages/TUI-User-Center/webview/webview': () => import('./pages/WebAddressPage.vue'),
} satisfies AreaRoutes<'messaging'>
