import { definePages } from './definePages'

export default definePages({
  community: {
    'pages/find/find': { navigationBarTitleText: '社区' },
    'pages/publishTheme/publishTheme': { navigationBarTitleText: '发布帖子' },
    'pages/themeActivity/themeActivity': { navigationBarTitleText: '话题' },
    'pages/themeDetail/themeDetail': { navigationBarTitleText: '帖子详情' },
    'pages/homepage/homepage': {
      navigationBarTitleText: '查看主页',
      enablePullDownRefresh: false,
      navigationStyle: 'custom',
    },
  },
})
