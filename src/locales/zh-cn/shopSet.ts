export default {
  'shopSet.title': '店铺设置',
  'shopSet.ShopName': '店铺名称',
  'shopSet.enterStoreName': '请输入店铺名称',
  'shopSet.storeLOGO': '店铺logo',
  'shopSet.StoreTelephone': '门店电话',
  'shopSet.inputPhone': '请输入联系电话',
  'shopSet.businessScope': '经营范围',
  'shopSet.scopeVlue': '请输入(单位/km)',
  'shopSet.Consume': '人均消费',
}
