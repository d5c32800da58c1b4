export default {
  'seckillInfo.seckillGoods': 'Flash sale goods',
  'seckillInfo.purchaseLimit': 'Limit per buyer',
  'seckillInfo.volumeSold': 'Sold',
  'seckillInfo.totalLimit': 'Total limit',
  'seckillInfo.bottomPrice': 'Flash sale price',
  'seckillInfo.edit': 'Edit',
}
