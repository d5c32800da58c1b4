/*
 * Defines the messaging pages of `timPackage`, an area that `main` fills too.
 * `RouteOf<'messaging'>` therefore unites unprefixed routes such as `pages/message/list/index`
 * with prefixed ones such as `timPackage/pages/message/list`. The paths' spelling is part of the
 * routes, so correcting it would change the address of a page.
 */
import { definePages } from './definePages'

export default definePages({
  messaging: {
    'pages/TUI-Login/login': {},
    'pages/TUI-Chat/chat': {},
    'pages/TUI-Conversation/conversation/conversation': {},
    'pages/TUI-Conversation/create-conversation/create': {},
    'pages/TUI-Group/create-group/create': {},
    'pages/TUI-Group/join-group/join': {},
    'pages/TUI-Index/index': {},
    'pages/TUI-User-Center/about/about': {},
    'pages/TUI-User-Center/cancel/cancel': {},
    'pages/TUI-User-Center/mine/mine': {},
    'pages/TUI-User-Center/personal/personal': {},
    'pages/TUI-User-Center/webview/webview': {},
    'pages/TUI-Firends/TUI-Firends-List/TUI-Firends-List': {},
    'pages/TUI-Firends/TUI-Add-Firend/TUI-Add-Firend': {},
    'pages/TUI-Firends/TUI-User-Profile/TUI-User-Profile': {},
    'pages/TUI-Firends/TUI-Firend-Application/TUI-Firend-Application': {},
    'pages/TUI-Firends/TUI-Firend-Profile/TUI-Firend-Profile': {},
    'pages/TUI-Group/TUI-Group-Profile/TUI-Group-Profile': {},
    'pages/TUI-Group/inviteGroup/inviteGroup': {},
    'pages/message/list': {},
  },
})
