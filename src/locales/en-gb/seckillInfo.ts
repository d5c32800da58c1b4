export default {
  'seckillInfo.seckillGoods': 'Flash sale goods',
  'seckillInfo.enabled': 'Enabled',
  'seckillInfo.closed': 'Closed',
  'seckillInfo.purchaseLimit': 'Limit per buyer',
  'seckillInfo.volumeSold': 'Sold',
  'seckillInfo.totalLimit': 'Total limit',
  'seckillInfo.bottomPrice': 'Flash sale price',
  'seckillInfo.edit': 'Edit',
  'seckillInfo.turnOff': 'Turn off',
  'seckillInfo.turnOn': 'Turn on',
}
