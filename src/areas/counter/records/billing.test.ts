import { expect, test } from 'vitest'
import type { Coupon } from '@/api/coupons'
import type { GoodsSpu } from '@/areas/goods/records/goodsSpu'
import type { Price } from '../api/pricing'
import { ineffectiveCouponFields, newBilling, parsePriceReduction, billingError } from './billing'
import { toUsableCoupon } from './usableCoupon'

test.each([
  ['5', '5'],
  ['0.10', '0.1'],
  ['.5', '0.5'],
  ['3元', '3'],
  ['0', ''],
  ['', ''],
  ['1,000', undefined],
  ['￥10', undefined],
  ['19.999', undefined],
  ['-5', undefined],
])('converts the entered price reduction "%s" to %o', (typed, reduction) => {
  expect(parsePriceReduction(typed)).toBe(reduction)
})

const coupon = { name: '券', premiseAmount: 200, reduceAmount: 12, discount: 8.8, couponUser: { id: '7' } }

test.each([
  [{ type: 1 }, '券(满200减12)'],
  [{ type: 1, reduceAmountFlag: 2, reduceAmountDown: 3, reduceAmountUp: 18.8 }, '券(满200减3~18.8)'],
  [{ type: 1, reduceAmount: undefined }, '券'],
  [{ type: '2' }, '券(满200打8.8折)'],
  [{ type: 4, freightReduceAmount: 10 }, '券'],
])('shows a coupon with the fields %o as "%s"', (fields, name) => {
  const offered = { ...coupon, ...fields } as Coupon & typeof coupon
  expect(toUsableCoupon(offered)).toMatchObject({ couponId: '7', name })
})

const none = {
  userShopCouponId: [],
  userPlatformCouponId: '',
  shopDiscountAmount: 0,
  platformDiscountAmount: 0,
}

test.each([
  ['both, if the response contains neither coupon', none, ['shopCoupon', 'platformCoupon']],
  [
    'the platform coupon, if the response only contains the shop coupon',
    { ...none, userShopCouponId: ['1'], shopDiscountAmount: 5 },
    ['platformCoupon'],
  ],
  [
    'the shop coupon, if the response only contains the discount amount of the platform coupon',
    { ...none, platformDiscountAmount: 5 },
    ['shopCoupon'],
  ],
  ['none, if the response has no coupon fields', {}, []],
])("finds the selected coupons that don't reduce the price: %s", (_, price, idle) => {
  const chosen = { shopCoupon: { couponId: '1', name: '' }, platformCoupon: { couponId: '2', name: '' } }
  expect(ineffectiveCouponFields({ exitMember: true, userMessage: '', ...chosen }, price as Price)).toEqual(
    idle,
  )
})

test.each([3, '5'])(
  'sells goods of type %s only to members (3: coupon packs, 5: service bundles)',
  (goodsType) => {
    const goods = { id: '1', name: '券包', goodsType } as GoodsSpu
    const cart = [{ goods, quantity: 1 }]
    const buyer = { id: '2', phone: '13812345678', nickName: '', type: 1 as const }
    expect(billingError(newBilling(), cart)).toContain('请先选择会员')
    expect(billingError({ ...newBilling(), exitMember: true, buyer }, cart)).toBeUndefined()
  },
)
