export default {
  'device.myDevice': 'My devices',
  'device.currentlyBoundCustomer': 'Current customer',
  'device.placeOfDelivery': 'Location',
  'device.NotYetReleased': 'Not placed yet',
}
