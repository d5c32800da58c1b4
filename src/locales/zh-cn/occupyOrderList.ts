export default {
  'occupyOrderList.occupyOrderTitle': '占位费订单',
  'occupyOrderList.occupyStartTime': '占枪开始时间',
  'occupyOrderList.timeout': '超时时间',
  'occupyOrderList.orderStatus': '订单状态',
  'occupyOrderList.occupyAmounts': '占枪费用',
  'occupyOrderList.minute': '分钟',
  'occupyOrderList.unpaid': '未支付',
  'occupyOrderList.paid': '已支付',
}
