export default {
  'chargeOrderList.chargeOrderTitle': '充电订单',
  'chargeOrderList.UseUsers': '使用用户',
  'chargeOrderList.chargingAddress': '充电地点',
  'chargeOrderList.equipmentNo': '设备编号',
  'chargeOrderList.charging': '充电中',
  'chargeOrderList.chargEnd': '充电结束',
  'chargeOrderList.chargAbnormal': '充电异常',
  'chargeOrderList.ChargingTime': '充电时长',
  'chargeOrderList.ChargingCost': '充电费用',
}
