/*
 * Defines more pages for the area that `devicePackage` also fills, so `RouteOf<'charging'>` unites
 * both packages, each path behind its own package name.
 */
import { definePages } from './definePages'

export default definePages({
  charging: {
    'pages/chargeOrder/index': {},
    'pages/occupyOrder/index': {},
    'pages/site/siteList/index': {},
    'pages/site/siteDetail/index': {},
    'pages/device/deviceList/index': {},
    'pages/device/deviceList/detail': {},
    'pages/faultReport/list': {},
    'pages/faultReport/detail': {},
    'pages/faultReport/convert': {},
    'pages/billingtemplate/index': {},
    'pages/billingsettings/index': {},
  },
})
