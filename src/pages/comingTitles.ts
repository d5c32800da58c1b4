/** Titles of the pages that are still to be built: a catalogue key, or the text itself. */
export const comingTitles: Record<string, string> = {
  // main package
  'pages/message/conversation/conversation': '消息列表',

  // adminPackage
  'adminPackage/pages/user/account/reset-password': '修改密码',
  'adminPackage/pages/user/setting/log-list': '查看日志',
  'adminPackage/pages/user/terms-of-service/terms-of-service': '服务条款',
  'adminPackage/pages/mall/points/pointsrecord': '积分明细',
  'adminPackage/pages/mall/coupon/counponinfo-detail': '优惠券详情',
  'adminPackage/pages/mall/coupon/couponuser': '领券记录',

  // timPackage
  'timPackage/pages/TUI-Login/login': '登录',
  'timPackage/pages/TUI-Conversation/conversation/conversation': 'public.information',
  'timPackage/pages/TUI-Conversation/create-conversation/create': '发起会话',
  'timPackage/pages/TUI-Group/create-group/create': '创建群聊',
  'timPackage/pages/TUI-Group/join-group/join': '加入群聊',
  'timPackage/pages/TUI-Index/index': '首页',
  'timPackage/pages/TUI-User-Center/about/about': '关于',
  'timPackage/pages/TUI-User-Center/cancel/cancel': '注销账号',
  'timPackage/pages/TUI-User-Center/mine/mine': '我的',
  'timPackage/pages/TUI-User-Center/personal/personal': '个人信息',
  'timPackage/pages/TUI-User-Center/webview/webview': '浏览',
  'timPackage/pages/message/list': '消息列表',
}
