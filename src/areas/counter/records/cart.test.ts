import { expect, test } from 'vitest'
import type { GoodsSpu } from '@/areas/goods/records/goodsSpu'
import type { PricedItem, SkuOffer } from '../api/pricing'
import {
  cartRowAmount,
  isCartPriced,
  toPricingItems,
  cartRowKey,
  toOrderLines,
  findSoldOutRow,
  setMemberPrices,
  addToCart,
  setCartRowSku,
} from './cart'
import type { Cart, CartRow } from './cart'

const banana = { id: '1', name: '香蕉', specType: '0', priceDown: 12.8, shopId: 's' } as GoodsSpu
const grapes = { id: '2', name: '葡萄', specType: 1, priceDown: 39, shopId: 's' } as GoodsSpu
const sku = (skuId: string, fields: Partial<SkuOffer> = {}): SkuOffer => ({
  skuId,
  skuName: skuId,
  salesPrice: 20,
  stock: 5,
  ...fields,
})
const line = (skuId: string, num: number, payAmount: number) => ({ skuId, num, payAmount }) as PricedItem

const [bananas, bunch, box] = [
  { goods: banana },
  { goods: grapes, sku: sku('21') },
  { goods: grapes, sku: sku('22') },
]
const cartOf = (...added: Omit<CartRow, 'quantity'>[]) => added.reduce(addToCart, [] as Cart)

test.each([
  [
    'goods of one price, also before their sku is known',
    [bananas, { ...bananas, sku: sku('11') }],
    ['1 × 2'],
  ],
  ['each sku by itself', [bunch, box, bunch], ['21 × 2', '22 × 1']],
  ['nothing', [], []],
])('a cart has one row for %s', (_, added, rows) => {
  expect(cartOf(...added).map((row) => `${cartRowKey(row)} × ${row.quantity}`)).toEqual(rows)
})

const marked = setCartRowSku(cartOf(bananas), '1', sku('11', { marketId: 'm', marketPrice: 0 }), 'anna')

test.each([
  ['the member', 'anna', true, { marketId: 'm', marketPrice: 0 }],
  ['a coupon that excludes it', 'anna', false, { marketPrice: 0 }],
  ['another member', 'bert', true, {}],
  ['a walk-in customer', undefined, true, {}],
])('the price of a member goes along for %s', (_, buyer, goesWithCoupons, mark) => {
  const { marketId, marketPrice } = toPricingItems(marked, buyer, goesWithCoupons)[0]!
  expect({ marketId, marketPrice }).toEqual({ marketId: undefined, marketPrice: undefined, ...mark })
})

test('another member gets prices of his own, and none where he has none', () => {
  const cart = setMemberPrices(
    [...marked, ...cartOf(bunch)],
    [{ id: '21', spuId: '2', salesPrice: 20, activityPrice: 18, marketId: 'n', marketPrice: 18 }],
    'bert',
  )
  expect(toPricingItems(cart, 'bert').map((item) => [item.marketId, item.marketPrice])).toEqual([
    [undefined, undefined],
    ['n', 18],
  ])
  expect(cart.map((row) => row.sku?.salesPrice)).toEqual([20, 18])
})

test.each<[string, number, PricedItem[], unknown]>([
  ['is that of the goods at first', 1, [], 20],
  ['is that of the line once it is priced', 2, [line('11', 2, 35.5)], 35.5],
  ['is unknown for another quantity', 3, [line('11', 2, 35.5)], undefined],
  ['is unknown for several that were never priced', 2, [], undefined],
])('the amount of a row %s', (_, quantity, lines, amount) => {
  expect(cartRowAmount({ ...marked[0]!, quantity }, lines)).toBe(amount)
})

test('what is ordered comes from the priced lines, whatever their order', () => {
  const cart = cartOf(bunch, box, box)
  const lines = [line('22', 2, 76), line('21', 1, 39)]
  expect(isCartPriced(cart, lines)).toBe(true)
  expect(isCartPriced(cart, lines.slice(1))).toBe(false)
  expect(
    toOrderLines(cart, lines).map(({ skuId, quantity, paymentPrice }) => [skuId, quantity, paymentPrice]),
  ).toEqual([
    ['21', 1, 39],
    ['22', 2, 76],
  ])
})

test.each([
  [0, true],
  ['0', true],
  [-1, true],
  [3, false],
  [null, false],
])('a stock of %s is sold out: %s', (stock, isOut) => {
  const cart = cartOf({ goods: banana, sku: sku('11', { stock: stock as number }) })
  expect(Boolean(findSoldOutRow(cart))).toBe(isOut)
})
