export default {
  'addSeckillList.title': 'Add session',
  'addSeckillList.specifications': 'Session date',
  'addSeckillList.inputTime': 'Choose date and hour',
  'addSeckillList.isOpen': 'Enabled',
  'addSeckillList.goods': 'Goods',
  'addSeckillList.selectGoods': 'Choose goods',
  'addSeckillList.save': 'Save',
}
