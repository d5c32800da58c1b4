import { expect, test } from 'vitest'
import type { Coupon } from '@/areas/marketing/api/coupons'
import { reductionIn } from './billing'
import { usableCoupon } from './usableCoupon'

test.each([
  ['5', '5'],
  ['0.10', '0.1'],
  ['19.999', '19.99'],
  ['.5', '0.5'],
  ['3元', '3'],
  ['-5', ''],
  ['0', ''],
  ['', ''],
])('of "%s" the reduction is "%s"', (typed, reduction) => {
  expect(reductionIn(typed)).toBe(reduction)
})

const coupon = { name: '券', premiseAmount: 200, reduceAmount: 12, discount: 8.8, couponUser: { id: '7' } }

test.each([
  [1, '券(满200减12)'],
  ['2', '券(满200打8.8折)'],
  [4, '券'],
])('a coupon of the type %s reads %s', (type, name) => {
  expect(usableCoupon({ ...coupon, type } as Coupon & typeof coupon)).toMatchObject({ couponId: '7', name })
})
