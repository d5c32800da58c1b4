export default {
  'userAccount.title': '账户与安全',
  'userAccount.myContract': '我的合同',
  'userAccount.headImg': '头像',
  'userAccount.userName': '用户名',
  'userAccount.phoneNuber': '手机号码',
  'userAccount.eamil': '邮箱',
  'userAccount.editPassword': '修改密码',
  'userAccount.passwordPlace': '密码在平台的管理后台修改，请联系管理员',
  'userAccount.passwordForgotten': '忘记密码时，可以在登录页选择“验证码登录”，用手机号码登录。',
  'userAccount.uploadToast': '只能上传jpg/png文件，且不超过500kb',
  'userAccount.editSuccess': '修改成功',
  'userAccount.editFail': '修改失败',
}
