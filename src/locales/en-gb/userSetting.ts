export default {
  'userSetting.title': 'setting ',
  'userSetting.messageNotification': 'Notifications',
  'userSetting.languageSwitch': 'language switch',
  'userSetting.viewLog': 'View log',
  'userSetting.Chinese': 'Chinese（familiar style）',
  'userSetting.English': 'English（global）',
  'userSetting.toast': 'Settings saved',
  'userSetting.CommitCharge': 'Save and submit',
  'userSetting.name': 'Name',
}
