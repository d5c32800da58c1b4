import { expect, test } from 'vitest'
import { stateOf } from './crossBill'

test.each([
  [0, '未出账'],
  [2, '已结清'],
  [3, '预留状态'],
  ['1', '预留状态'],
  [null, '预留状态'],
])('the status %o of a card use reads %s', (status, text) => expect(stateOf({ id: '1', status })).toBe(text))
