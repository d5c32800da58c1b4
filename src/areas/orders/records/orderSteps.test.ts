import { expect, test } from 'vitest'
import { stepsOf } from './orderSteps'

test.each([
  [{ isPay: '0', status: '0' }, ['cancel']],
  [{ isPay: 0, status: null }, ['cancel']],
  [{ isPay: '0', status: 6 }, []],
  [{ isPay: '0', status: '5' }, []],
  [{ isPay: '0', status: 4, orderType: '3' }, []],
  [{ isPay: '0', status: 4, orderType: 1 }, ['cancel']],
  [{ isPay: '1', status: 1, deliveryWay: 2 }, ['take']],
  [{ isPay: '1', status: '1', deliveryWay: 1 }, ['send']],
  [{ isPay: '1', status: 1, deliveryWay: 4 }, ['send']],
  [{ isPay: '1', status: 1, deliveryWay: 1, noGoodsType: '1' }, []],
  [{ isPay: '0', status: 9, deliveryWay: 1 }, ['cancel', 'review']],
  [{ isPay: '1', status: 2, deliveryWay: 1 }, []],
])('what can be done with an order: %o', (order, steps) => {
  expect(stepsOf(order, true)).toEqual(steps)
  expect(stepsOf(order, false)).toEqual(steps.filter((step) => step === 'review'))
})
