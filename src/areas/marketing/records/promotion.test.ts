import { describe, expect, test } from 'vitest'
import {
  toPromotionPayload,
  promotionDoubts,
  toPromotionDraft,
  validatePromotion,
  promotionStatusText,
  tierTexts,
} from './promotion'
import type { PromotionDraft, Promotion } from './promotion'

describe('text of a promotion tier', () => {
  test.each([
    [1, 1, '满100元，减8.5元'],
    [1, 2, '满100件，减8.5元'],
    [2, 1, '满100元，打8.5折'],
    ['2', '2', '满100件，打8.5折'],
  ])('describes a promotion tier of type %s with condition %s', (type, condition, text) => {
    expect(tierTexts({ type, condition, rules: [{ condition: '100', value: 8.5 }] })).toEqual([text])
  })
})

test.each([
  [1, '进行中'],
  ['2', '待生效'],
  [3, '已结束'],
  [0, '预留'],
  [4, '预留'],
])('shows the promotion status %s as %s', (status, name) =>
  expect(promotionStatusText({ status })).toBe(name),
)

const terms = {
  type: 2,
  name: '满折',
  beginTime: '2026-12-01 09:30:00',
  endTime: '2026-12-31 18:00:00',
  spuType: 0,
  area: [['320000', '320500', '320505']],
  shopIds: ['7'],
  useRule: { danping: true, coupon: false },
}
const tiers = {
  condition: 2,
  costType: 2,
  rules: [
    { condition: 2, value: 9 },
    { condition: 5, value: 8 },
  ],
}
const stored: Promotion = {
  ...terms,
  ...tiers,
  id: '1871234567890123456',
  status: 1,
  createTime: '2026-11-30 10:00:00',
  marketActivitySpus: [{ spuId: '1871234567890123457', spuName: '腌笃鲜', picUrls: null, priceUp: 68 }],
}
const saved = { ...terms, spuIds: ['1871234567890123457'], adaptUser: 1 }

test('saves a stored promotion unchanged', () => {
  expect(toPromotionPayload(toPromotionDraft(stored))).toEqual({ ...saved, ...tiers })
})

test('sends no minimum amount and no discount for the promotion "second item at half price"', () => {
  expect(toPromotionPayload(toPromotionDraft({ ...stored, type: 3 }))).toEqual({
    ...saved,
    type: 3,
    costType: 2,
  })
})

test('adds a time to the end date of a promotion if the time is missing, and keeps an existing time', () => {
  const draft = Object.assign(toPromotionDraft({ ...stored, type: 3 }), { endTime: '2027-01-03' })
  expect(toPromotionPayload(draft)).toMatchObject({
    beginTime: '2026-12-01 09:30:00',
    endTime: '2027-01-03 23:59:59',
  })
})

test('fills missing fields of a stored promotion with empty values', () => {
  const bare = { type: 1, rules: null, area: null, useRule: null, marketActivitySpus: null }
  for (const given of [bare, { type: 1 }, { type: 1, rules: [] }])
    expect(toPromotionDraft(given)).toMatchObject({
      rules: [{ condition: '', value: '' }],
      area: [],
      goods: [],
      useRule: { danping: false, coupon: false },
    })
})

test.each<[fields: Partial<PromotionDraft>, reason: string | undefined]>([
  [{}, undefined],
  [{ beginTime: '2027-01-03', endTime: '2027-01-03' }, undefined],
  [{ beginTime: '2027-01-04', endTime: '2027-01-03' }, '活动结束时间必须晚于开始时间'],
  [{ rules: [{ condition: '2', value: '九折' }] }, '满减规则必须填写大于0的数字'],
  [{ rules: [{ condition: '2', value: '90' }] }, '折扣必须小于10'],
  [{ rules: [{ condition: '2', value: '0.88' }] }, '折扣不能小于1'],
  [{ type: 1, condition: 1, rules: [{ condition: '10', value: '100' }] }, '减免金额不能大于满减条件'],
  [{ type: 1, condition: 1, rules: [{ condition: 100, value: 10 }] }, undefined],
  [{ type: 1, condition: 2, rules: [{ condition: '3', value: '100' }] }, undefined],
  [{ type: 3, rules: [{ condition: '', value: '' }] }, undefined],
  [{ goods: [] }, '请选择活动商品'],
])('for a promotion with %j, returns the error: %s', (fields, reason) => {
  expect(Object.values(validatePromotion({ ...toPromotionDraft(stored), ...fields })).find(Boolean)).toBe(
    reason,
  )
})

test.each([
  [1, 2, '200-30 100-10', []],
  [1, 2, '100-20 200-10', ['满200件减10元，优惠不比低一档多']],
  [2, 2, '2-9 3-8.5', []],
  [2, 2, '2-8.5 3-9', ['满3件打9折，优惠不比低一档多']],
  [1, 1, '100-20', []],
])(
  'warns if a higher tier of a promotion gives a lower discount (type %i, cost type %i, tiers %s)',
  (type, costType, tiers, doubts) => {
    const rules = tiers.split(' ').map((tier) => {
      const [condition = '', value] = tier.split('-')
      return { condition, value: Number(value) }
    })
    expect(promotionDoubts({ ...toPromotionDraft(stored), type, costType, rules })).toEqual(doubts)
  },
)
