export default {
  'userInfo.VerificationCode': 'Verification code',
  'userInfo.verificationcode': 'Enter the verification code',
}
