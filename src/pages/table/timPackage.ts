import { definePages } from './definePages'

export default definePages({
  messaging: {
    'pages/TUI-Login/login': { navigationBarTitleText: '登录' },
    'pages/TUI-Chat/chat': { navigationStyle: 'custom' },
    'pages/TUI-Conversation/conversation/conversation': {},
    'pages/TUI-Conversation/create-conversation/create': {},
    'pages/TUI-Group/create-group/create': {},
    'pages/TUI-Group/join-group/join': {},
    'pages/TUI-Index/index': { navigationBarTitleText: '首页' },
    'pages/TUI-User-Center/about/about': {},
    'pages/TUI-User-Center/cancel/cancel': {},
    'pages/TUI-User-Center/mine/mine': {},
    'pages/TUI-User-Center/personal/personal': {},
    'pages/TUI-User-Center/webview/webview': {},
    'pages/TUI-Firends/TUI-Firends-List/TUI-Firends-List': {
      enablePullDownRefresh: false,
      navigationStyle: 'custom',
    },
    'pages/TUI-Firends/TUI-Add-Firend/TUI-Add-Firend': {
      navigationBarTitleText: '添加好友',
      enablePullDownRefresh: false,
    },
    'pages/TUI-Firends/TUI-User-Profile/TUI-User-Profile': {
      navigationBarTitleText: '',
      enablePullDownRefresh: false,
      navigationBarBackgroundColor: '#FFFFFF',
    },
    'pages/TUI-Firends/TUI-Firend-Application/TUI-Firend-Application': {
      navigationBarTitleText: '新的朋友',
      enablePullDownRefresh: false,
    },
    'pages/TUI-Firends/TUI-Firend-Profile/TUI-Firend-Profile': {
      navigationBarTitleText: '',
      navigationBarBackgroundColor: '#FFFFFF',
    },
    'pages/TUI-Group/TUI-Group-Profile/TUI-Group-Profile': {
      navigationBarTitleText: '',
      enablePullDownRefresh: false,
    },
    'pages/TUI-Group/inviteGroup/inviteGroup': {
      navigationBarTitleText: '选择联系人',
      enablePullDownRefresh: false,
    },
    'pages/message/list': { navigationBarTitleText: '消息列表' },
  },
})
