export default {
  'seckillhall.seckillVenue': 'Flash sale sessions',
  'seckillhall.seckillTime': 'Session date',
  'seckillhall.enabled': 'Enabled',
  'seckillhall.closed': 'Closed',
  'seckillhall.conferenceHall': 'Session time',
  'seckillhall.turnOff': 'Turn off',
  'seckillhall.turnOn': 'Turn on',
}
