import { expect, test } from 'vitest'
import { handedIn } from './orderInfo'

test.each([
  [{ valueType: 1, value: '/a.png' }, ['/a.png'], ''],
  [{ valueType: '3', value: ['/a.png', '', '/b.png'] }, ['/a.png', '/b.png'], ''],
  [{ valueType: 2, value: '生日快乐' }, [], '生日快乐'],
  [{ value: null }, [], ''],
])('what a customer has handed in: %o', (spec, pictures, text) =>
  expect(handedIn({ name: '贺卡', ...spec })).toEqual({ pictures, text }),
)
