export default {
  'siteList.siteTitle': '我的场地',
  'siteList.siteNum': '场地数',
  'siteList.order': '订单',
  'siteList.monthOrder': '本月订单',
  'siteList.pen': '笔',
  'siteList.profit': '累计收益',
  'siteList.device': '设备数',
  'siteList.address': '地址',
}
