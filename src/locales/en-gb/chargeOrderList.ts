export default {
  'chargeOrderList.chargeOrderTitle': 'Charging orders',
  'chargeOrderList.UseUsers': 'User',
  'chargeOrderList.chargingAddress': 'Location',
  'chargeOrderList.equipmentNo': 'Device no.',
  'chargeOrderList.charging': 'Charging',
  'chargeOrderList.chargEnd': 'End of charging',
  'chargeOrderList.chargAbnormal': 'Abnormal charging',
  'chargeOrderList.ChargingTime': 'Charging time',
  'chargeOrderList.ChargingCost': 'Charging cost',
}
