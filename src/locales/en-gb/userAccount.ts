export default {
  'userAccount.title': 'Accounts and Security',
  'userAccount.myContract': 'My contract',
  'userAccount.headImg': 'Profile picture',
  'userAccount.userName': 'Username',
  'userAccount.phoneNuber': 'Phone number',
  'userAccount.eamil': 'Email',
  'userAccount.editPassword': 'Change password',
  'userAccount.passwordPlace': 'Passwords are changed in the platform’s back office: ask your administrator',
  'userAccount.passwordForgotten':
    'If you have forgotten yours, choose “SMS code login” on the login page and sign in with your phone number.',
  'userAccount.uploadToast': 'Only jpg/png files up to 500kb can be uploaded',
  'userAccount.editSuccess': 'Saved',
  'userAccount.editFail': 'Could not save',
}
