export default {
  'seckillInfo.seckillGoods': '秒杀商品',
  'seckillInfo.purchaseLimit': '限购量',
  'seckillInfo.volumeSold': '已售量',
  'seckillInfo.totalLimit': '总限量',
  'seckillInfo.bottomPrice': '秒杀底价',
  'seckillInfo.edit': '编辑',
}
