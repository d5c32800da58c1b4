import { definePages } from './definePages'

export default definePages({
  charging: {
    'pages/chargeOrder/index': { navigationBarTitleText: '充电订单' },
    'pages/occupyOrder/index': { navigationBarTitleText: '占位费订单' },
    'pages/site/siteList/index': { navigationBarTitleText: '我的场地' },
    'pages/site/siteDetail/index': { navigationBarTitleText: '场地详情' },
    'pages/device/deviceList/index': { navigationBarTitleText: '我的设备' },
    'pages/device/deviceList/detail': { navigationBarTitleText: '设备详情' },
    'pages/faultReport/list': {},
    'pages/faultReport/detail': {},
    'pages/faultReport/convert': {},
    'pages/billingtemplate/index': { navigationBarTitleText: '计费模版' },
    'pages/billingsettings/index': { navigationBarTitleText: '计费设置' },
  },
})
