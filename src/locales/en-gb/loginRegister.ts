export default {
  'loginRegister.Sendcode': 'Send code',
}
