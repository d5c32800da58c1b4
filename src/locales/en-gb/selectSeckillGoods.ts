export default {
  'selectSeckillGoods.selectGoods': 'Goods',
  'selectSeckillGoods.inputName': 'Enter goods name',
  'selectSeckillGoods.noData': 'no data',
  'selectSeckillGoods.selectSpecifications': 'Spec',
  'selectSeckillGoods.inputSpecifications': 'Choose a spec',
}
