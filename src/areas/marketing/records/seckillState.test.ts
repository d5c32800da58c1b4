import { expect, test } from 'vitest'
import { seckillState } from './seckillState'

test.each([
  ['enabled, without sold items', { enable: '1', seckillNum: 0, limitNum: '10' }, '进行中'],
  ['enabled, with sold items', { enable: 1, seckillNum: 9, limitNum: '10' }, '进行中'],
  ['sold out', { enable: 1, seckillNum: 10, limitNum: 10 }, '已结束'],
  ['disabled, without sold items', { enable: 0, seckillNum: 0, limitNum: '10' }, '未开始'],
  ['disabled, with sold items', { enable: '0', seckillNum: 3, limitNum: '10' }, '已结束'],
  ['enabled, with an unknown number of sold items', { enable: 1 }, '进行中'],
])('returns the state of a flash sale that is %s', (_, seckill, state) => {
  expect(seckillState(seckill)).toBe(state)
})
