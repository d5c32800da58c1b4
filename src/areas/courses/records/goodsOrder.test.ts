/*
 * Checks the path of an order from goods lines to a price request, and from the calculated price
 * to the order that is sent. The fixtures are shared by the tests, so a changed amount or quantity
 * affects several expectations.
 */
import { expect, test } from 'vitest'
import type { Price } from '@/areas/counter/api/pricing'
import {
  groupLinesByShop,
  totalQuantity,
  totalDiscount,
  toGoodsPricingPayload,
  toGoodsOrderPayload,
} from './goodsOrder'
import type { GoodsLine } from './goodsOrder'

/**
 * The quantity is also part of both ids, so lines need different quantities to be distinguishable.
 */
const line = (shop: string, quantity: number): GoodsLine => ({
  spuId: `spu ${quantity}`,
  skuId: `sku ${quantity}`,
  quantity,
  shopInfo: { id: shop },
})
const lines = [line('A', 2), line('B', 1), line('A', 3)]

/**
 * Matches the first of the lines, with 2 pieces from shop A.
 */
const item = {
  ...{
    spuId: 'spu 2',
    skuId: 'sku 2',
    shopId: 'A',
    num: 2,
    salePrice: 20,
    freightTemplateId: '',
    freightPrice: 0,
  },
  ...{ paymentPoints: 120, paymentPointPrice: 1.2, shopDiscountAmount: 0.1, platformDiscountAmount: 0.2 },
  ...{ shopFullDecrement: 3, platformFullDecrement: 4, orderMaterials: [], payAmount: 31.5 },
}
const price: Price = {
  ...{ payAmount: 31.5, totalDisAmount: 8.5, shopDiscountAmount: 0.1, platformDiscountAmount: 0.2 },
  ...{ integralDiscountAmount: 1.2, shopFullDecrement: 3, platformFullDecrement: 4 },
  ...{ userShopCouponId: [], userPlatformCouponId: '', skuItems: [item, { ...item, num: 3 }] },
}

test('groups ordered goods by shop', () => {
  // Shop A stays first and collects its second line, although B comes between them.
  expect(groupLinesByShop(lines)).toEqual([
    { id: 'A', goodsList: [lines[0], lines[2]] },
    { id: 'B', goodsList: [lines[1]] },
  ])
})

test('adds up the number of goods and the discounts of an order', () => {
  // The quantity is 2 + 3. The discount is added up from its five parts, 0.1 + 0.2 + 1.2 + 4 + 3 =
  // 8.5, and not read from `totalDisAmount`.
  expect([totalQuantity(price), totalDiscount(price)]).toEqual([5, '8.50'])
})

test("requests the price of an order with its goods and the shop's discount offers", () => {
  const fullList = [{ spuId: 'spu 2' }]
  const [first, ...rest] = lines
  // Only the first line gets a `market`, because the offers for the whole order are read from
  // there.
  const cart = toGoodsPricingPayload(
    [{ ...first!, market: { fullList } }, ...rest],
    { isExchange: true, enablePoint: false },
    '7',
  )
  expect(cart).toEqual({
    skuItems: [
      { skuId: 'sku 2', spuId: 'spu 2', num: 2, shopId: 'A', freightTemplateId: '' },
      { skuId: 'sku 1', spuId: 'spu 1', num: 1, shopId: 'B', freightTemplateId: '' },
      { skuId: 'sku 3', spuId: 'spu 3', num: 3, shopId: 'A', freightTemplateId: '' },
    ],
    userShopCouponId: [],
    userPlatformCouponId: '',
    isIntegralOrder: true,
    shopFullReductionSpu: fullList,
    enablePoint: false,
    user_id: '7',
  })
})

test('copies the calculated price into the order', () => {
  // The price has one item but there are three lines: the ordered goods come from the price, and
  // the lines only contribute discount offers, which are absent here.
  const order = toGoodsOrderPayload(
    { ...price, skuItems: [item] },
    lines,
    { isExchange: true, enablePoint: true },
    {},
  )
  // Several amounts change their names on the way, e.g. `payAmount` of an item becomes
  // `paymentPrice`. `orderMarketType` is only present because `isExchange` is true.
  expect(order).toEqual({
    orderTag: 4,
    deliveryWay: 2,
    userAddressId: null,
    skus: [
      {
        ...{ spuId: 'spu 2', skuId: 'sku 2', shopId: 'A', salePrice: 20, quantity: 2 },
        ...{ paymentPointsPrice: 1.2, paymentPoints: 120, paymentCouponPrice: 0.1, platformAmount: 0.2 },
        ...{ freightTemplateId: '', freightPrice: 0, paymentPrice: 31.5, orderMaterials: [] },
        ...{ shopFullDecrement: 3, platformFullDecrement: 4 },
      },
    ],
    userShopCouponId: [],
    platformCouponId: '',
    platformAmount: 0.2,
    userMessage: '',
    enablePoint: true,
    shopFullDecrement: 3,
    platformFullDecrement: 4,
    orderMarketType: '4',
  })
})
