export default {
  'pricavy.PrivacyManagement': 'Privacy',
  'pricavy.Superuser': 'Permissions',
  'pricavy.userAgreement': 'User agreement',
  'pricavy.privacyPolicy': 'Privacy policy',
  'pricavy.closeAccount': 'Close account',
}
