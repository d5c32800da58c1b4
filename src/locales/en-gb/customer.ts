export default {
  'customer.orderdetail': 'details',
}
