export default {
  'shopSet.title': 'Shop setting',
  'shopSet.ShopName': 'Shop name',
  'shopSet.enterStoreName': 'Enter shop name',
  'shopSet.storeLOGO': 'Shop logo',
  'shopSet.StoreTelephone': 'Shop phone',
  'shopSet.inputPhone': 'Enter phone number',
  'shopSet.businessScope': 'Service area',
  'shopSet.scopeVlue': 'please enter(unit/km)',
  'shopSet.Consume': 'Spend per person',
}
