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
    'one row for the same product, even before its SKU has loaded',
    [bananas, { ...bananas, sku: sku('11') }],
    ['1 × 2'],
  ],
  ['a separate row for each SKU', [bunch, box, bunch], ['21 × 2', '22 × 1']],
  ['no rows for an empty cart', [], []],
])('builds the rows of the cart: %s', (_, added, rows) => {
  expect(cartOf(...added).map((row) => `${cartRowKey(row)} × ${row.quantity}`)).toEqual(rows)
})

const marked = setCartRowSku(cartOf(bananas), '1', sku('11', { marketId: 'm', marketPrice: 0 }), 'anna')

test.each([
  ['the same member', 'anna', true, { marketId: 'm', marketPrice: 0 }],
  ['the same member with a coupon that excludes member prices', 'anna', false, { marketPrice: 0 }],
  ['another member', 'bert', true, {}],
  ['a walk-in customer', undefined, true, {}],
])('checks whether the member price in a cart is valid for %s', (_, buyer, goesWithCoupons, mark) => {
  const { marketId, marketPrice } = toPricingItems(marked, buyer, goesWithCoupons)[0]!
  expect({ marketId, marketPrice }).toEqual({ marketId: undefined, marketPrice: undefined, ...mark })
})

test('replaces the member prices in the cart when another member is selected', () => {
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

test('keeps the member prices of goods that were added while the other prices were loading', () => {
  const added = { goods: grapes, sku: sku('21', { marketId: 'n', marketPrice: 18 }), userId: 'bert' }
  const cart = setMemberPrices(cartOf(box, added), [], 'bert')
  expect(toPricingItems(cart, 'bert').map(({ marketPrice }) => marketPrice)).toEqual([undefined, 18])
})

test.each<[string, number, PricedItem[], unknown]>([
  ['product price before the first calculation', 1, [], 20],
  ['calculated price', 2, [line('11', 2, 35.5)], 35.5],
  ['unknown after a change of the quantity', 3, [line('11', 2, 35.5)], undefined],
  ['unknown for several pieces without a calculation', 2, [], undefined],
])('shows the price of a cart row: %s', (_, quantity, lines, amount) => {
  expect(cartRowAmount({ ...marked[0]!, quantity }, lines)).toBe(amount)
})

test('assigns each price to the right cart row if the response lists the prices in a different order', () => {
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
])('checks whether goods with a stock of %s are sold out: %s', (stock, isOut) => {
  const cart = cartOf({ goods: banana, sku: sku('11', { stock: stock as number }) })
  expect(Boolean(findSoldOutRow(cart))).toBe(isOut)
})
