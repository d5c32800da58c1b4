export default {
  'grouponinfo.check': '拼团配置查询',
  'grouponinfo.open': '已启用',
  'grouponinfo.close': '已关闭',
  'grouponinfo.grouponPrice': '拼团价',
  'grouponinfo.grouponNum': '人团',
  'grouponinfo.launchNum': '发起人数',
  'grouponinfo.duration': '拼团时长(小时)',
  'grouponinfo.sort': '排序',
  'grouponinfo.validTime': '有效时间',
  'grouponinfo.editPing': '编辑',
  'grouponinfo.changeOpen': '启用',
  'grouponinfo.changeClose': '关闭',
}
