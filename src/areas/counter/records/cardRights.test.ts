import { describe, expect, test } from 'vitest'
import { heldCardRights, soldCardRights } from './cardRights'
import type { RightsPanels } from './cardRights'
import { cardBalance } from './heldCard'
import type { UserCardDetail } from './heldCard'

const card = (fields: Partial<UserCardDetail>) => ({ cardType: 1, ...fields }) as UserCardDetail

type Case = [string, keyof RightsPanels, Partial<UserCardDetail>, held: string[][], sold: string[][]]

const service = { id: '7', rightId: '8', rightName: '剪发' }

describe("benefits of a customer's card on the card page and on the sale page", () => {
  test.each<Case>([
    [
      'services',
      '包含服务',
      { serviceRights: [{ ...service, num: '7', used: 3 }] },
      [['剪发', '3 次', '7/10']],
      [['剪发', '3张', '7/10']],
    ],
    [
      'services without limit',
      '包含服务',
      { serviceRights: [{ ...service, num: -1, used: null }] },
      [['剪发', '0 次', '无限']],
      [['剪发', '0张', '无限']],
    ],
    [
      'coupons',
      '赠送优惠券',
      { couponRights: [{ rightName: '满减券', num: 10 }] },
      [['满减券', '0张', '10/10']],
      [['满减券', '0张', '10/10']],
    ],
    [
      'a discount on all goods',
      '折扣权益',
      { discountRights: [{ rightId: '-1', rightName: '全部商品', discount: 95, serviceGoodsDiscount: 80 }] },
      [
        ['全部实物商品', '', '95%'],
        ['全部服务商品', '', '80%'],
        ['全部付费优惠券', '', '0%'],
      ],
      [['全部商品', '', '95折']],
    ],
    [
      'discounts on some goods',
      '折扣权益',
      {
        discountRights: [
          { rightName: '苹果', discount: 9, discountType: '2', priceUp: '39.90', priceDown: 39.9 },
          { rightName: '橙子', discount: 5, discountType: 1, priceUp: 88, priceDown: 39.9 },
        ],
      },
      [
        ['苹果', '39.90', '9元'],
        ['橙子', '￥39.9 - ￥88', '5%'],
      ],
      [
        ['苹果', '39.90', '9元'],
        ['橙子', '￥39.9 - ￥88', '5%'],
      ],
    ],
    ['no rows', '包含服务', { serviceRights: null }, [], []],
  ])("shows %s in the tables of a card's benefits", (_, tab, fields, held, sold) => {
    expect(heldCardRights[tab].rows(card(fields))).toEqual(held)
    expect(soldCardRights[tab].rows(card(fields))).toEqual(sold)
  })
})

test.each([
  [200, { remainAmount: '12.5' }, { label: '卡内余额', left: '12.5' }],
  ['201', { endTime: '2027-01-22' }, { label: '剩余天数', left: '2027-01-22' }],
  [201, { endTime: '2027-01-22', remainTime: 30 }, { label: '剩余天数', left: 30 }],
  [201, { endTime: null, remainTime: 0 }, { label: '剩余天数', left: '永久' }],
  [202, { remainNum: 16 }, { label: '剩余次数', left: 16 }],
  [undefined, { cardType: 3 as const }, { label: '剩余次数', left: 0 }],
])(
  'shows the remaining money (200), days (201) or uses (202) of a card by asset category: %s',
  (assetCategory, fields, left) => {
    expect(cardBalance(card(fields), { assetCategory })).toEqual(left)
  },
)
