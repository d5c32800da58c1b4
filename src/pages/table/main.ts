/*
 * Defines the pages whose routes have no package prefix; the page test expects `pages/home/index`
 * at the list's start.
 */
import { definePages } from './definePages'

export default definePages({
  shell: {
    'pages/home/index': { isTab: true },
    'pages/login/login': {},
    'pages/user/user': { isTab: true },
    'pages/public/webview/webview': { isOpenToGuests: true },
  },
  messaging: {
    'pages/message/list/index': {},
    'pages/message/chat/index': {},
    'pages/message/conversation/conversation': {},
  },
})
