/*
 * Defines the pages of `healthPackage`, which all belong to the single area `health`.
 */
import { definePages } from './definePages'

export default definePages({
  health: {
    'pages/file/fileDetail/index': {},
    'pages/addProfile/step': {},
    'pages/selectTester/selectTester': {},
    'pages/file/editReport/index': {},
    'pages/report/reportDetail/reportDetail': {},
  },
})
