export default {
  'user.title': 'personal center',
  'user.manager': 'Tenant administrator',
  'user.shopkeeper': 'shopkeeper',
  'user.salesclerk': 'shop assistant',
  'user.agent': 'commission agent',
  'user.driver': 'driver',
  'user.warehouse': 'warehouse',
  'user.teacher': 'teacher',
  'user.role': 'role',
  'user.Revenue': 'Earnings account',
  'user.Account': 'Link account',
  'user.Security': 'Account and security',
  'user.systemSetting': 'System settings',
  'user.About': 'About Us',
  'user.application': 'Become an agent',
  'user.feedback': 'Feedback',
  'user.logout': 'Log out',
  'user.bindTaost':
    'Enter the phone number or user ID of your mini program account to link it. Your commission from shop services is then paid into that account, where you can withdraw it.',
  'user.submit': 'Submit',
  'user.BindingSucceeded': 'Account linked',
  'user.noBind': 'Please link an account first',
  'user.unpaid':
    'The counter still has unpaid orders. Nobody will wait for their payment after you log out. ',
  'user.unsent':
    'Some messages or entries have not been sent. They are deleted when somebody else logs in here. ',
  'user.isLogout': 'Do you want to log out?',
}
