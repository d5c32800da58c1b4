export default {
  'userAccount.title': '账户与安全',
  'userAccount.myContract': '我的合同',
  'userAccount.headImg': '头像',
  'userAccount.userName': '用户名',
  'userAccount.phoneNuber': '手机号码',
  'userAccount.eamil': '邮箱',
  'userAccount.inputEamil': '请输入邮箱',
  'userAccount.editPassword': '修改密码',
  'userAccount.editUserInfo': '修改个人信息',
  'userAccount.uploadToast': '只能上传jpg/png文件，且不超过500kb',
  'userAccount.editSuccess': '修改成功',
  'userAccount.editFail': '修改失败',
}
