export default {
  'userInfo.VerificationCode': '验证码',
  'userInfo.verificationcode': '请输入验证码',
}
