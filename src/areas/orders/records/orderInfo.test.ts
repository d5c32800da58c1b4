import { expect, test } from 'vitest'
import { handedIn, priceOf } from './orderInfo'

test.each([
  [{ valueType: 1, value: '/a.png' }, ['/a.png'], ''],
  [{ valueType: '3', value: ['/a.png', '', '/b.png'] }, ['/a.png', '/b.png'], ''],
  [{ valueType: 2, value: '生日快乐' }, [], '生日快乐'],
  [{ value: null }, [], ''],
])('what a customer has handed in: %o', (spec, pictures, text) =>
  expect(handedIn({ name: '贺卡', ...spec })).toEqual({ pictures, text }),
)

test.each([
  [{ isPay: '0', status: 0 }, 12.5],
  [{ isPay: '1', status: 1 }, 50],
])('an item costs what it can be changed from, and then what it stood for: %o', (state, price) => {
  const order = { id: '1', userId: '2', paymentPrice: 12.5, ...state }
  const item = { id: '3', status: state.isPay, spuTotalSalesPrice: 50, paymentPrice: 12.5 }
  expect(priceOf(order, item)).toBe(price)
})
