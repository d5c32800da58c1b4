export default {
  'userSetting.title': '设置',
  'userSetting.messageNotification': '消息通知',
  'userSetting.languageSwitch': '语言切换',
  'userSetting.viewLog': '查看日志',
  'userSetting.Chinese': '中文（简体）',
  'userSetting.English': '英文（全球）',
  'userSetting.CommitCharge': '保存提交',
}
