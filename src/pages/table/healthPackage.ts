import { definePages } from './definePages'

export default definePages({
  health: {
    'pages/file/fileDetail/index': {
      navigationBarTitleText: '我的档案',
      navigationStyle: 'custom',
      navigationBarTextStyle: 'white',
    },
    'pages/addProfile/step': {
      navigationBarTitleText: '步骤',
      navigationStyle: 'custom',
      navigationBarTextStyle: 'white',
    },
    'pages/selectTester/selectTester': {
      navigationBarTitleText: '选择测试人员',
      navigationStyle: 'custom',
      navigationBarTextStyle: 'white',
    },
    'pages/file/editReport/index': {
      navigationBarTitleText: '填写健康报告',
      navigationStyle: 'custom',
      navigationBarTextStyle: 'white',
    },
    'pages/report/reportDetail/reportDetail': {
      navigationBarTitleText: '报告详情',
      navigationStyle: 'custom',
      navigationBarTextStyle: 'white',
    },
  },
})
