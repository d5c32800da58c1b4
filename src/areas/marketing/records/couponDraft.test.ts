/*
 * Checks the life of a coupon in the editor: a stored record becomes a draft, the user changes its
 * type and goods, the draft is validated, and it is converted to the payload that replaces the
 * stored coupon. Most cases start from a small valid or empty coupon and change a few fields, so
 * that a failure points to one rule.
 */
import { describe, expect, test } from 'vitest'
import type { IssuedCoupon } from './coupon'
import {
  setCouponType,
  toCouponPayload,
  couponDoubt,
  toCouponDraft,
  validateCoupon,
  newCoupon,
  couponGoodsProblem,
  setCouponGoods,
} from './couponDraft'
import type { CouponDraft } from './couponDraft'

const goods = ['11', '12'].map((id) => ({ id, name: `商品${id}` }))
/**
 * `toCouponPayload` writes these values last, so they replace whatever the draft contains.
 */
const always = { enabled: 1, tcostApportion: 0, scostApportion: 100 }

test('converts a new, empty coupon for the back end', () => {
  const flags = { onLineFlag: 0, offlineFlag: 0, onLineUse: 0, offlineUse: 0 }
  const channels = {
    publishChannelReceive: 0,
    publishChannelActivity: 0,
    publishChannelAdmin: 0,
    publishChannelDown: 0,
  }
  // Only the fields in `numericFields` turn from '' into 0. Others, such as `reduceAmount` and
  // `validDays`, stay empty.
  expect(toCouponPayload(newCoupon())).toEqual({
    ...always,
    ...flags,
    ...channels,
    name: '',
    allStock: '',
    type: 1,
    reduceAmountFlag: 1,
    reduceAmount: '',
    reduceAmountDown: 0,
    reduceAmountUp: 0,
    discount: 0,
    coinCertificateSpuId: '',
    coinCertificateSpuName: '',
    freightReduceAmount: '',
    premiseAmount: '',
    suitType: 1,
    spuIds: [],
    expireType: 1,
    validDays: '',
    validBeginTime: '',
    validEndTime: '',
    shareConfig: 1,
    receiveLimitFlag: 0,
    receiveLimitCount: 0,
  })
})

describe('stored coupons', () => {
  // `canUseMarketId` is not part of `IssuedCoupon`. It stands for fields that the editor doesn't
  // know but must send back, since saving replaces the whole coupon.
  const stored = {
    ...toCouponPayload(newCoupon()),
    id: '1',
    name: '满减券',
    reduceAmount: 12.5,
    discount: 8.8,
    publishChannelDown: 1,
    spuIds: ['11', '12'],
    receivedCount: 3,
    belongId: '7',
    canUseMarketId: 0,
  } as IssuedCoupon

  test('keeps all fields of a stored coupon when saving', () => {
    expect(toCouponPayload(toCouponDraft(stored, goods))).toEqual(stored)
  })

  // An empty list and a missing list differ: [] means that the coupon has no goods, while
  // undefined falls back to the stored ids, so that saving doesn't drop them.
  test.each<[string, { id: string; name: string }[] | undefined, string[]]>([
    ['the loaded goods', goods.slice(1), ['12']],
    ['no goods if the loaded list is empty', [], []],
    ['the stored goods if no list was loaded', undefined, ['11', '12']],
  ])('saves the goods of a stored coupon: %s', (_, named, spuIds) => {
    expect(toCouponPayload(toCouponDraft(stored, named)).spuIds).toEqual(spuIds)
  })

  // A text that isn't a number is sent unchanged. Turning it into 0 would hide the mistake from
  // the back end.
  test.each([
    [null, 0],
    ['', 0],
    ['8.50', 8.5],
    ['八折', '八折'],
  ])('converts the coupon discount %j to %j', (discount, sent) => {
    const draft = toCouponDraft({ ...stored, discount } as IssuedCoupon, goods)
    expect(toCouponPayload(draft).discount).toBe(sent)
  })
})

test.each([
  [1, 0, '至少选择一个商品'],
  [1, 2, ''],
  [3, 0, '至少选择一个商品'],
  ['3', 2, '只能选择一个商品'],
  [3, 1, ''],
])('for a coupon of type %s with %i goods, returns the error "%s"', (type, count, refusal) => {
  expect(couponGoodsProblem({ ...newCoupon(), type }, goods.slice(0, count))).toBe(refusal)
})

test('requires selecting the goods again after a coupon was changed to a voucher', () => {
  const draft = { ...newCoupon(), suitType: 2 }
  setCouponGoods(draft, goods)
  // Changing the type clears the voucher's product but keeps `goods`, so the two fields disagree
  // until the user chooses again.
  setCouponType(draft, 3)
  expect(draft).toMatchObject({ type: 3, coinCertificateSpuId: '', goods })
  setCouponGoods(draft, goods.slice(1))
  // Setting the type that the coupon already has changes nothing, so the product chosen in the
  // previous step survives.
  setCouponType(draft, 3)
  expect(toCouponPayload(draft)).toMatchObject({
    coinCertificateSpuId: '12',
    coinCertificateSpuName: '商品12',
    spuIds: ['12'],
  })
})

test('sends a voucher without a minimum amount, and with a single product even if a colleague has added another one', () => {
  // The draft lists goods 11 and 12, but `coinCertificateSpuId` decides, so only 12 is sent.
  const voucher = { ...newCoupon(), type: 3, premiseAmount: '99', coinCertificateSpuId: '12', goods }
  expect(toCouponPayload(voucher)).toMatchObject({ premiseAmount: '', spuIds: ['12'] })
})

/**
 * A valid coupon without an id, which therefore counts as new: its stock must be above 0.
 */
const issued: CouponDraft = {
  ...newCoupon(),
  name: '红包',
  allStock: '100',
  reduceAmount: '5',
  validDays: '7',
  publishChannelActivity: 1,
  offlineUse: 1,
}

// Discounts must be at least 1, below 10 and unchanged by rounding to one decimal: 8.80 passes,
// while 85, 0.88 and 8.55 fail. For a random amount, the upper limit must exceed the lower one,
// and errors are reported at `reduceAmount`.
test.each<[fields: Partial<CouponDraft>, refused: (keyof ReturnType<typeof validateCoupon>)[]]>([
  [{}, []],
  [
    { name: ' ', allStock: '1.5', reduceAmount: '0', validDays: '' },
    ['name', 'allStock', 'reduceAmount', 'validDays'],
  ],
  [{ id: '1', allStock: 0 }, []],
  [{ allStock: 0 }, ['allStock']],
  [{ reduceAmountFlag: 2, reduceAmountDown: 3, reduceAmountUp: '18.80' }, []],
  [{ reduceAmountFlag: 2, reduceAmountDown: '18', reduceAmountUp: '3' }, ['reduceAmount']],
  [{ type: 2, discount: '8.80' }, []],
  [{ type: 2, discount: '85' }, ['discount']],
  [{ type: 2, discount: '0.88' }, ['discount']],
  [{ type: 2, discount: '8.55' }, ['discount']],
  [{ type: 3, onLineFlag: 1, coinCertificateSpuId: '11', premiseAmount: null }, []],
  [{ type: 3 }, ['coinCertificateSpuId', 'places']],
  [{ type: 4, freightReduceAmount: '-8' }, ['freightReduceAmount']],
  [{ premiseAmount: '满百', suitType: 2 }, ['premiseAmount', 'goods']],
  [{ expireType: 2, validBeginTime: '2026-12-24', validEndTime: '2026-12-23' }, ['validEndTime']],
  [{ receiveLimitFlag: 1, receiveLimitCount: 0 }, ['receiveLimitCount']],
  [{ publishChannelActivity: 0, offlineUse: 0 }, ['channels', 'uses']],
])('for a coupon with %j, finds errors in the fields %j', (fields, refused) => {
  // Passed checks leave false or an empty text under their field, so these entries are dropped.
  // The order of the rest matters, because the lists are compared in order.
  const reasons = Object.entries(validateCoupon({ ...issued, ...fields })).filter(([, reason]) => reason)
  expect(reasons.map(([field]) => field)).toEqual(refused)
})

test('accepts a coupon without a place of use only if it was already stored that way', () => {
  const stored = { ...issued, id: '1' }
  const idle = { ...stored, publishChannelActivity: 0, offlineUse: null }
  // `before` decides the outcome: missing options are accepted only if the stored coupon already
  // lacked them, not if the user has just cleared them.
  const problems = (before: CouponDraft) =>
    Object.values(validateCoupon({ ...idle, name: '新名' }, before)).filter(Boolean)
  expect(problems(idle)).toEqual([])
  expect(problems(stored)).toEqual(['请选择发放渠道', '请选择使用限制'])
})

// The warning needs a type 1 coupon, a minimum above 0 and a reduction above that minimum. Equal
// amounts, as in 100 off from 100, give none.
test.each<[fields: Partial<CouponDraft>, doubt: string | false]>([
  [{ premiseAmount: '10', reduceAmount: '100' }, '满10元可减100元'],
  [{ premiseAmount: '10', reduceAmountFlag: 2, reduceAmountUp: '18' }, '满10元可减18元'],
  [{ premiseAmount: '100', reduceAmount: '100' }, false],
  [{ premiseAmount: '0', reduceAmount: '100' }, false],
  [{ premiseAmount: '10', reduceAmount: '100', type: 4 }, false],
])('for a coupon with %j, returns the warning: %s', (fields, doubt) =>
  expect(couponDoubt({ ...newCoupon(), ...fields })).toBe(doubt),
)
