export default {
  'userSetting.title': 'setting ',
  'userSetting.messageNotification': 'Notifications',
  'userSetting.languageSwitch': 'language switch',
  'userSetting.viewLog': 'View log',
  'userSetting.Chinese': 'Chinese（familiar style）',
  'userSetting.English': 'English（global）',
  'userSetting.CommitCharge': 'Save and submit',
}
