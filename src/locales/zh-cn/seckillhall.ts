export default {
  'seckillhall.seckillVenue': '秒杀会场',
  'seckillhall.seckillTime': '秒杀会场日期',
  'seckillhall.enabled': '已启用',
  'seckillhall.closed': '已关闭',
  'seckillhall.conferenceHall': '会场(时间)',
  'seckillhall.turnOff': '关闭',
  'seckillhall.turnOn': '启用',
}
