import { expect, test } from 'vitest'
import type { LeaseTerms, ListedLeaseGoods } from './leaseGoods'
import { newLeaseGoods } from './leaseGoodsDraft'
import { leasePrice, leaseTermSummaries } from './leaseTerms'

test.each<[keyof typeof leaseTermSummaries, Partial<LeaseTerms>, string]>([
  ['deposit', {}, ''],
  ['deposit', { cash: '500', cash_free: '2' }, '500元，不支持免押金'],
  ['deposit', { cash: '500', cash_need: '2' }, '不需要押金'],
  ['renewal', { expire_remind: '3' }, '提前3天提醒，自动续费'],
  ['renewal', { expire_remind: '0', renewal_type: 2 }, '提前0天提醒，停止计费'],
  ['buyout', { buyout_fee: '1500', buyout_type: 9 }, '1500元'],
  ['packages', { actual_period_fee: '60', period_str: '天' }, '60元 / 天，固定套餐模式'],
])('in the form row "%s", summarizes the lease terms %o as: %s', (part, terms, text) => {
  expect(leaseTermSummaries[part]({ ...newLeaseGoods(1, false).goods, ...terms })).toBe(text)
})

test.each<[Partial<ListedLeaseGoods>, ReturnType<typeof leasePrice>]>([
  [
    { rent_type: '4', spec_list: [{ sku: '包年', period_fee: '' }], period_fee: 5 },
    { fee: 0, unit: '包年' },
  ],
  [
    {
      rent_type: 4,
      spec_list: [
        { sku: '包年', period_fee: '0.00' },
        { sku: '包天', period_fee: '60' },
      ],
    },
    { fee: '60', unit: '包天' },
  ],
  [
    { rent_type: 4, spec_list: null },
    { fee: 0, unit: '' },
  ],
  [
    { rent_type: 2, period_fee: '88', period_str: '天' },
    { fee: '88', unit: '天' },
  ],
  [
    { rent_type: 2, period_fee: null, period_str: null },
    { fee: 0, unit: '' },
  ],
])('returns the lease price of %o', (goods, price) => {
  expect(leasePrice(goods as ListedLeaseGoods)).toEqual(price)
})
