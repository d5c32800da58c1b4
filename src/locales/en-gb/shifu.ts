export default {
  'shifu.index': 'Good reviews',
  'shifu.takeOrders': 'To be accepted',
  'shifu.server': 'To be served',
  'shifu.servering': 'in service',
}
