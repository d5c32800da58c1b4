export default {
  'codelogin.VerificationCode': 'Verification Code',
  'codelogin.enterVerificationCode': 'Enter the code',
  'codelogin.entercorrect': 'Enter a valid mobile number',
  'codelogin.sentsuccessfully': 'Code sent',
}
