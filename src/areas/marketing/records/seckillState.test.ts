import { expect, test } from 'vitest'
import { seckillState } from './seckillState'

test.each([
  ['started', { enable: '1', seckillNum: 0, limitNum: '10' }, '进行中'],
  ['selling', { enable: 1, seckillNum: 9, limitNum: '10' }, '进行中'],
  ['sold out', { enable: 1, seckillNum: 10, limitNum: 10 }, '已结束'],
  ['closed before it sold anything', { enable: 0, seckillNum: 0, limitNum: '10' }, '未开始'],
  ['closed after sales', { enable: '0', seckillNum: 3, limitNum: '10' }, '已结束'],
  ['without figures', { enable: 1 }, '进行中'],
])('a flash sale that is %s', (_, seckill, state) => {
  expect(seckillState(seckill)).toBe(state)
})
