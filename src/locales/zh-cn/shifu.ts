export default {
  'shifu.index': '好评率',
  'shifu.takeOrders': '待接单',
  'shifu.server': '待服务',
  'shifu.servering': '服务中',
}
