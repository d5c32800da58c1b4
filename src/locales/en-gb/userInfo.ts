export default {
  'userInfo.verificationcode': 'Enter the verification code',
}
