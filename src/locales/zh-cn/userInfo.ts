export default {
  'userInfo.verificationcode': '请输入验证码',
}
