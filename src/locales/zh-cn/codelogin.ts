export default {
  'codelogin.VerificationCode': ' 验 证 码',
  'codelogin.enterVerificationCode': '请输入验证码',
  'codelogin.entercorrect': '请输入正确的手机号码',
  'codelogin.sentsuccessfully': '验证码发送成功',
}
