import { hasSpecs } from '@/areas/goods/records/goodsSpu'
import type { GoodsSpu } from '@/areas/goods/records/goodsSpu'
import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { OrderLine } from '../api/orders'
import type { CartItem, CheapPrice, PricedItem, SkuOffer } from '../api/pricing'

/** Row of the cart. Products with several SKUs have a row for each SKU. */
export interface CartRow {
  goods: GoodsSpu
  quantity: number
  /** SKU with its price. If a product has only one SKU, the SKU is loaded after the product was added to the cart. */
  sku?: SkuOffer
  /** Id of the member whose prices the SKU contains. */
  userId?: string
}

export type Cart = readonly CartRow[]

export const cartRowKey = ({ goods, sku }: Pick<CartRow, 'goods' | 'sku'>): string =>
  hasSpecs(goods) && sku ? sku.skuId : goods.id

/** Adds one piece of a product to the cart. If the cart already contains the product, its quantity is increased. */
export function addToCart(cart: Cart, newRow: Omit<CartRow, 'quantity'>): Cart {
  const key = cartRowKey(newRow)
  const row = cart.find((one) => cartRowKey(one) === key)
  return row ? setCartRowQuantity(cart, key, row.quantity + 1) : [...cart, { ...newRow, quantity: 1 }]
}

export const setCartRowQuantity = (cart: Cart, rowKey: string, quantityAboveZero: number): Cart =>
  cart.map((row) => (cartRowKey(row) === rowKey ? { ...row, quantity: quantityAboveZero } : row))

export const removeFromCart = (cart: Cart, rowKey: string): Cart =>
  cart.filter((row) => cartRowKey(row) !== rowKey)

export const setCartRowSku = (cart: Cart, rowKey: string, sku: SkuOffer, memberId?: string): Cart =>
  cart.map((row) => (cartRowKey(row) === rowKey ? { ...row, sku, userId: memberId } : row))

/**
 * Replaces the prices in the cart by those of a member. SKUs that the response leaves out have no member price. Rows that were
 * added after the request already contain this member's prices, so they stay unchanged.
 */
export const setMemberPrices = (cart: Cart, prices: readonly CheapPrice[], userId: string): Cart =>
  cart.map((row) => {
    if (!row.sku || row.userId === userId) return row
    const { skuId, salesPrice } = row.sku
    const { activityPrice, marketId, marketPrice } = prices.find(({ id }) => is(id, skuId)) ?? {}
    return {
      ...row,
      userId,
      sku: { ...row.sku, marketId, marketPrice, salesPrice: activityPrice ?? salesPrice },
    }
  })

/** Returns the fields with the member price, or an empty object if the price belongs to another customer. */
function memberPriceFields(
  { sku, userId }: CartRow,
  buyerId: string | undefined,
  { allowsMemberPrices }: { allowsMemberPrices: boolean },
) {
  if (!sku || !buyerId || userId !== buyerId) return {}
  const { marketId, marketPrice } = sku
  return {
    ...(marketId && allowsMemberPrices && { marketId }),
    ...(!isEmpty(marketPrice) && { marketPrice }),
  }
}

export const toPricingItems = (cart: Cart, buyerId?: string, allowsMemberPrices = true): CartItem[] =>
  cart.map((row) => ({
    spuId: row.goods.id,
    skuId: row.sku!.skuId,
    num: row.quantity,
    shopId: row.goods.shopId,
    parentId: '',
    freightTemplateId: row.goods.freightTemplatId ?? undefined,
    ...memberPriceFields(row, buyerId, { allowsMemberPrices }),
  }))

/** Returns the cart's goods in the format that the search for usable coupons expects. */
export const toCouponSearchGoods = (
  cart: Cart,
  buyerId?: string,
): { spuId: string; marketId: string | undefined }[] =>
  cart
    .filter(({ sku }) => sku)
    .map((row) => ({
      spuId: row.goods.id,
      marketId: memberPriceFields(row, buyerId, { allowsMemberPrices: true }).marketId,
    }))

const findPricedItem = ({ sku }: CartRow, pricedItems: readonly PricedItem[]) =>
  pricedItems.find(({ skuId }) => is(skuId, sku?.skuId ?? ''))

export const isCartPriced = (cart: Cart, pricedItems: readonly PricedItem[]): boolean =>
  cart.every((row) => is(findPricedItem(row, pricedItems)?.num, row.quantity))

/** Converts the cart to order items, with the quantities and prices that the back end has calculated. */
export const toOrderLines = (
  cart: Cart,
  pricedItems: readonly PricedItem[],
  buyerId?: string,
  allowsMemberPrices = true,
): OrderLine[] =>
  cart.map((row) => {
    const { spuId, skuId, shopId, num, salePrice, freightPrice, payAmount } = findPricedItem(
      row,
      pricedItems,
    )!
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
      ...memberPriceFields(row, buyerId, { allowsMemberPrices }),
    }
  })

/** Returns the price of a cart row, or undefined if the back end hasn't calculated it for this quantity yet. */
export function cartRowAmount(row: CartRow, pricedItems: readonly PricedItem[]): Code | null | undefined {
  const line = findPricedItem(row, pricedItems)
  if (line) return is(line.num, row.quantity) ? line.payAmount : undefined
  return row.quantity === 1 ? (row.sku?.salesPrice ?? row.goods.priceDown) : undefined
}

/** Whether the SKU is sold out. An unknown stock counts as available. */
export const isSoldOut = ({ stock }: SkuOffer): boolean => !isEmpty(stock) && Number(stock) <= 0

export const findSoldOutRow = (cart: Cart): CartRow | undefined =>
  cart.find(({ sku }) => sku && isSoldOut(sku))
