/*
 * Defines charging pages whose routes begin with the package's name, as in
 * `devicePackage/pages/lease/index`.
 */
import { definePages } from './definePages'

export default definePages({
  charging: {
    'pages/lease/index': {},
    'pages/lease/detail': {},
    'pages/abnormal/index': {},
    'pages/enterprise/form': {},
    'pages/staff/index': {},
    'pages/staff/add': {},
    'pages/staff/code': {},
    'pages/staff/join': {},
  },
})
