export default {
  'siteDetail.siteDetail': '场地详情',
  'siteDetail.siteOwnership': '场地归属',
  'siteDetail.noOwner': '暂无归属者',
  'siteDetail.launchDevice': '投放设备',
  'siteDetail.seeAll': '查看全部',
  'siteDetail.AssociatedOrder': '关联订单',
  'siteDetail.NoDevice': '暂无设备',
  'siteDetail.NoChargeOrder': '暂无充电订单',
}
