export default {
  'device.myDevice': '我的设备',
  'device.currentlyBoundCustomer': '当前绑定客户',
  'device.placeOfDelivery': '投放地点',
  'device.NotYetReleased': '暂未投放',
}
