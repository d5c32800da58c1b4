export default {
  'addSeckill.titleText': '添加秒杀',
  'addSeckill.titleText1': '修改秒杀',
  'addSeckill.title': '秒杀活动信息',
  'addSeckill.name': '秒杀名称:',
  'addSeckill.inputName': '请输入活动名称',
  'addSeckill.seckillPrice': '活动价格:',
  'addSeckill.inputSeckillPrice': '请输入活动价格',
  'addSeckill.limitNum': '活动库存:',
  'addSeckill.inputLimitNum': '请输入活动库存',
  'addSeckill.eachLimitNum': '每人限购:',
  'addSeckill.inputEachLimitNum': '请输入限购数量(选填)',
  'addSeckill.save': '保存',
}
