export default {
  'loginRegister.Sendcode': '发送验证码',
}
