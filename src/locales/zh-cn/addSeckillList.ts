export default {
  'addSeckillList.title': '添加会场',
  'addSeckillList.specifications': '规格项:',
  'addSeckillList.inputTime': '请选择会场日期',
  'addSeckillList.isOpen': '是否启用:',
  'addSeckillList.goods': '选择商品:',
  'addSeckillList.selectGoods': '请选择商品',
  'addSeckillList.save': '保存',
}
