import { hasSpecs } from '@/areas/goods/records/goodsSpu'
import type { GoodsSpu } from '@/areas/goods/records/goodsSpu'
import { is, isEmpty } from '@/common/codes'
import type { OrderLine } from '../api/orders'
import type { CartItem, CheapPrice, PricedItem, SkuOffer } from '../api/pricing'

/** Goods that somebody is about to buy: those with specs have a row for each sku. */
export interface CartRow {
  goods: GoodsSpu
  quantity: number
  /** Comes a little after the tap that has added goods of a single sku. */
  sku?: SkuOffer
  /** The member whose prices the sku has. */
  userId?: string
}

export type Cart = readonly CartRow[]

export const keyOf = ({ goods, sku }: Pick<CartRow, 'goods' | 'sku'>): string =>
  hasSpecs(goods) && sku ? sku.skuId : goods.id

/** One more of what lies there already, or a new row. */
export function withOneMore(cart: Cart, newRow: Omit<CartRow, 'quantity'>): Cart {
  const key = keyOf(newRow)
  const row = cart.find((one) => keyOf(one) === key)
  return row ? withQuantity(cart, key, row.quantity + 1) : [...cart, { ...newRow, quantity: 1 }]
}

export const withQuantity = (cart: Cart, key: string, quantity: number): Cart =>
  cart.map((row) => (keyOf(row) === key ? { ...row, quantity } : row))

export const without = (cart: Cart, key: string): Cart => cart.filter((row) => keyOf(row) !== key)

export const withSku = (cart: Cart, key: string, sku: SkuOffer, userId?: string): Cart =>
  cart.map((row) => (keyOf(row) === key ? { ...row, sku, userId } : row))

/** A sku that the answer leaves out has no price of its own for the member. */
export const withMemberPrices = (cart: Cart, prices: readonly CheapPrice[], userId: string): Cart =>
  cart.map((row) => {
    if (!row.sku) return row
    const { skuId, salesPrice } = row.sku
    const { activityPrice, marketId, marketPrice } = prices.find(({ id }) => is(id, skuId)) ?? {}
    return {
      ...row,
      userId,
      sku: { ...row.sku, marketId, marketPrice, salesPrice: activityPrice ?? salesPrice },
    }
  })

/** What tells the back end the price of a member. Another customer doesn't get it. */
function memberPrice({ sku, userId }: CartRow, buyerId: string | undefined, allowsMemberPrices: boolean) {
  if (!sku || !buyerId || userId !== buyerId) return {}
  const { marketId, marketPrice } = sku
  return {
    ...(marketId && allowsMemberPrices && { marketId }),
    ...(!isEmpty(marketPrice) && { marketPrice }),
  }
}

export const itemsToPrice = (cart: Cart, buyerId?: string, allowsMemberPrices = true): CartItem[] =>
  cart.map((row) => ({
    spuId: row.goods.id,
    skuId: row.sku!.skuId,
    num: row.quantity,
    shopId: row.goods.shopId,
    parentId: '',
    freightTemplateId: row.goods.freightTemplatId ?? undefined,
    ...memberPrice(row, buyerId, allowsMemberPrices),
  }))

/** What coupons are looked for with. */
export const spusIn = (cart: Cart, buyerId?: string) =>
  cart
    .filter(({ sku }) => sku)
    .map((row) => ({ spuId: row.goods.id, marketId: memberPrice(row, buyerId, true).marketId }))

const lineOf = ({ sku }: CartRow, pricedItems: readonly PricedItem[]) =>
  pricedItems.find(({ skuId }) => is(skuId, sku?.skuId ?? ''))

export const isPriced = (cart: Cart, pricedItems: readonly PricedItem[]) =>
  cart.every((row) => is(lineOf(row, pricedItems)?.num, row.quantity))

/** What is ordered is what was priced. */
export const linesToOrder = (
  cart: Cart,
  pricedItems: readonly PricedItem[],
  buyerId?: string,
  allowsMemberPrices = true,
): OrderLine[] =>
  cart.map((row) => {
    const { spuId, skuId, shopId, num, salePrice, freightPrice, payAmount } = lineOf(row, pricedItems)!
    return {
      spuId,
      skuId,
      shopId,
      parentId: '',
      quantity: num,
      salePrice,
      freightPrice,
      freightTemplateId: row.goods.freightTemplatId ?? undefined,
      paymentPrice: payAmount,
      ...memberPrice(row, buyerId, allowsMemberPrices),
    }
  })

/** What a row comes to, as far as the back end has told it for this quantity. */
export function amountOf(row: CartRow, pricedItems: readonly PricedItem[]) {
  const line = lineOf(row, pricedItems)
  if (line) return is(line.num, row.quantity) ? line.payAmount : undefined
  return row.quantity === 1 ? (row.sku?.salesPrice ?? row.goods.priceDown) : undefined
}

/** A stock that nobody has told is no reason. */
export const isSoldOut = ({ stock }: SkuOffer) => !isEmpty(stock) && Number(stock) <= 0

/** The first row that the shop has nothing left of. */
export const soldOut = (cart: Cart): CartRow | undefined => cart.find(({ sku }) => sku && isSoldOut(sku))
