export default {
  'customer.orderdetail': '详情',
}
