export default {
  'userAccount.title': 'Accounts and Security',
  'userAccount.myContract': 'My contract',
  'userAccount.headImg': 'Profile picture',
  'userAccount.userName': 'Username',
  'userAccount.phoneNuber': 'Phone number',
  'userAccount.eamil': 'Email',
  'userAccount.inputEamil': 'Enter email',
  'userAccount.editPassword': 'Change password',
  'userAccount.editUserInfo': 'Edit profile',
  'userAccount.uploadToast': 'Only jpg/png files up to 500kb can be uploaded',
  'userAccount.editSuccess': 'Saved',
  'userAccount.editFail': 'Could not save',
}
