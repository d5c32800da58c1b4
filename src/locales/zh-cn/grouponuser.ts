export default {
  'grouponuser.record': '拼团记录',
  'grouponuser.product': '商品ID',
  'grouponuser.ingroup': '拼团中',
  'grouponuser.completed': '已完成',
  'grouponuser.expired': '已过期',
  'grouponuser.grouponNum': '人团',
  'grouponuser.colonel': '团长',
  'grouponuser.groupPrice': '拼团价',
  'grouponuser.validTime': '有效时间',
}
