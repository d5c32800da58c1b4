export default {
  'siteDetail.siteDetail': 'Site details',
  'siteDetail.siteOwnership': 'Owner',
  'siteDetail.noOwner': 'No owner yet',
  'siteDetail.launchDevice': 'Devices on site',
  'siteDetail.seeAll': 'View all',
  'siteDetail.AssociatedOrder': 'Related orders',
  'siteDetail.NoDevice': 'No devices yet',
  'siteDetail.NoChargeOrder': 'No charging orders yet',
}
