export default {
  'siteList.siteTitle': 'My sites',
  'siteList.siteNum': 'Sites',
  'siteList.order': 'Orders ',
  'siteList.monthOrder': 'Orders this month ',
  'siteList.pen': '',
  'siteList.profit': 'Earnings so far',
  'siteList.device': 'Devices',
  'siteList.address': 'Address',
}
