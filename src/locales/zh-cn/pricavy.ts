export default {
  'pricavy.PrivacyManagement': '隐私管理',
  'pricavy.Superuser': '授权管理',
  'pricavy.userAgreement': '用户协议',
  'pricavy.privacyPolicy': '隐私政策',
  'pricavy.closeAccount': '注销账号',
}
