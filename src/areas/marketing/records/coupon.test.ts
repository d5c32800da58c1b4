/*
 * Checks the texts that describe an issued coupon: type, value, terms, validity and channels.
 * Codes appear both as numbers and as strings, because the functions must treat 1 and '1' alike.
 */
import { expect, test } from 'vitest'
import {
  couponChannelsText,
  couponTermsText,
  couponTypeText,
  couponValidityText,
  couponValueText,
} from './coupon'
import type { IssuedCoupon } from './coupon'

/**
 * Holds values for all four types at once, so a row only has to set the type to show that the
 * other types' fields are ignored.
 */
const coupon = {
  premiseAmount: 200,
  reduceAmount: 12,
  reduceAmountDown: 3,
  reduceAmountUp: '18.80',
  discount: 8.8,
  coinCertificateSpuName: '柠檬茶',
  freightReduceAmount: 10,
} as IssuedCoupon

// Type 5 is not in `couponTypes` and gets the fallback name. Without a value the terms are empty
// too, instead of a bare "换".
test.each([
  [{ type: 1, reduceAmountFlag: 1 }, '现金券', '12', '满200减12'],
  [{ type: '1', reduceAmountFlag: '2' }, '现金券', '3~18.80', '满200减3~18.80'],
  [{ type: 2 }, '折扣券', '8.8折', '满200打8.8折'],
  [{ type: 3 }, '兑换券', '柠檬茶', '换柠檬茶'],
  [{ type: 3, coinCertificateSpuName: null }, '兑换券', '', ''],
  [{ type: 4 }, '运费券', '10', '满200减运费10'],
  [{ type: 5 }, '预留', '', ''],
])('shows the coupon %j as %s with the value "%s"', (fields, name, worth, terms) => {
  expect(couponTypeText({ ...coupon, ...fields })).toBe(name)
  expect(couponValueText({ ...coupon, ...fields })).toBe(worth)
  expect(couponTermsText({ ...coupon, ...fields })).toBe(terms)
})

test('shows the validity period and the channels of a coupon', () => {
  const period = { validBeginTime: '2026-12-01 00:00:00', validEndTime: '2026-12-31 00:00:00' }
  expect(couponValidityText({ ...coupon, ...period, expireType: '2' })).toBe(
    '时间范围:2026-12-01 - 2026-12-31',
  )
  expect(couponValidityText({ ...coupon, ...period, expireType: 1, validDays: 30 })).toBe('领券后30天失效')
  // The names follow the order of `couponChannels`, not the order in which the fields are set
  // here.
  expect(couponChannelsText({ ...coupon, publishChannelDown: 1, publishChannelReceive: '1' })).toBe(
    '商城发放 员工线下发放',
  )
})
