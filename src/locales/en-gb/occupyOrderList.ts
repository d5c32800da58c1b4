export default {
  'occupyOrderList.occupyOrderTitle': 'Occupancy fee orders',
  'occupyOrderList.occupyStartTime': 'Occupied since',
  'occupyOrderList.timeout': 'Timeout',
  'occupyOrderList.orderStatus': 'Order status',
  'occupyOrderList.occupyAmounts': 'Occupancy fee',
  'occupyOrderList.minute': ' min',
  'occupyOrderList.unpaid': 'Unpaid',
  'occupyOrderList.paid': 'Paid',
}
