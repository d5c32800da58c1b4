import { definePages } from './definePages'

export default definePages({
  shell: {
    'pages/home/index': {},
    'pages/login/login': { navigationBarTitleText: '登录' },
    'pages/user/user': {},
    'pages/public/webview/webview': {},
  },
  messaging: {
    'pages/message/list/index': {},
    'pages/message/chat/index': { bounce: 'none', softinputMode: 'adjustResize' },
    'pages/message/conversation/conversation': {},
  },
})
