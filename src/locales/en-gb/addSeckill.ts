export default {
  'addSeckill.titleText': 'Add flash sale',
  'addSeckill.titleText1': 'Edit flash sale',
  'addSeckill.title': 'Flash sale details',
  'addSeckill.name': 'Name',
  'addSeckill.inputName': 'Enter promotion name',
  'addSeckill.seckillPrice': 'Promotion price',
  'addSeckill.inputSeckillPrice': 'Enter promotion price',
  'addSeckill.limitNum': 'Promotion stock',
  'addSeckill.inputLimitNum': 'Enter promotion stock',
  'addSeckill.eachLimitNum': 'Limit per buyer',
  'addSeckill.inputEachLimitNum': 'Enter limit (optional)',
  'addSeckill.save': 'Save',
}
