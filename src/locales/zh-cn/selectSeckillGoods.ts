export default {
  'selectSeckillGoods.selectGoods': '选择商品:',
  'selectSeckillGoods.inputName': '请输入商品名称',
  'selectSeckillGoods.noData': '没有数据',
  'selectSeckillGoods.selectSpecifications': '选择规格:',
  'selectSeckillGoods.inputSpecifications': '请选择规格信息',
}
