import { computed, shallowRef } from 'vue'
import { failureText, isForbidden, isRefusal, loadErrorOf, ReplyError, unwrap } from '@/api/reply'
import { runWithoutErrorMessages } from '@/api/requestContext'
import type { GoodsSpu } from '@/areas/goods/records/goodsSpu'
import { showAlert } from '@/platform/dialogs'
import { markAsShown } from '@/platform/failure'
import { computePrice, getCheapPrice, getGoodsSku } from './api/pricing'
import type { Price, SkuOffer } from './api/pricing'
import { buyingMember, toPricingPayload } from './records/billing'
import type { Billing } from './records/billing'
import {
  isCartPriced,
  cartRowKey,
  setMemberPrices,
  addToCart,
  setCartRowQuantity,
  setCartRowSku,
  removeFromCart,
} from './records/cart'
import type { Cart, CartRow } from './records/cart'
import { removeIneffectiveCoupons } from './removeIneffectiveCoupons'
import { useDebouncedRequest } from './useDebouncedRequest'

/** Cart of a placed order, with its price. */
export interface SavedCart {
  rows: Cart
  priced: { userId: string; price: Price }
}

/** Manages a cart. Changes are shown at once, while SKUs, member prices and the total price are loaded afterwards. */
export function useCart(billing: Billing, walkInCustomerId: () => Promise<string>, saved?: SavedCart) {
  const rows = shallowRef<Cart>(saved?.rows ?? [])
  const memberId = () => buyingMember(billing)?.id

  const underWay = new Map<string, Promise<void>>()
  /** Sends a request. If a request with the same key is already running, waits for its response instead. */
  function once(key: string, request: () => Promise<void>): Promise<void> {
    const answer = underWay.get(key) ?? request().finally(() => underWay.delete(key))
    underWay.set(key, answer)
    return answer
  }

  async function loadSku({ goods }: CartRow, userId?: string) {
    try {
      const offer = await unwrap(runWithoutErrorMessages(() => getGoodsSku({ spuid: goods.id, userId })))
      const sku = offer?.spuSpecVos?.[0]
      if (!sku) throw new ReplyError('')
      if (userId === memberId())
        rows.value = setCartRowSku(rows.value, goods.id, { ...sku, salesPrice: offer.salesPrice }, userId)
    } catch (error) {
      if (!isRefusal(error) || error.isShownToUser) throw error
      const reason = `“${goods.name}”：${failureText(error, 'action')}`
      // Goods without a price stay in the cart, so that the customer doesn't get them for free. They are only removed if the back
      // end never sells them.
      if (isForbidden(error) || !loadErrorOf(error).isFinal) throw new ReplyError(reason)
      rows.value = removeFromCart(rows.value, goods.id)
      void showAlert(`${reason}，已移出购物车`)
      throw markAsShown(error)
    }
  }

  async function memberChange(skuIds: string[], userId: string) {
    const prices = await unwrap(runWithoutErrorMessages(() => getCheapPrice({ skuIds, userId })))
    if (userId === memberId()) rows.value = setMemberPrices(rows.value, prices ?? [], userId)
  }

  /** Loads the SKUs and member prices that are needed for the price calculation. */
  function loadMissingPrices(): Promise<unknown> {
    const userId = memberId()
    const fresh = rows.value.filter(({ sku }) => !sku)
    const skuIds = rows.value.flatMap((row) => (row.sku && row.userId !== userId ? row.sku.skuId : []))
    return Promise.all([
      ...fresh.map((row) => once(`${cartRowKey(row)} ${userId}`, () => loadSku(row, userId))),
      ...(userId && skuIds.length ? [once(`${skuIds} ${userId}`, () => memberChange(skuIds, userId))] : []),
    ])
  }

  /** Number that is increased to calculate the price again, e.g. after an order was cancelled. */
  const pricingRound = shallowRef(0)
  const cartKey = computed(() => {
    if (!rows.value.length) return undefined
    const { shopCoupon, platformCoupon } = billing
    const wanted = rows.value.map((row) => [cartRowKey(row), row.quantity])
    return JSON.stringify([
      pricingRound.value,
      wanted,
      memberId(),
      shopCoupon?.couponId,
      platformCoupon?.couponId,
    ])
  })

  const pricing = useDebouncedRequest(
    () => cartKey.value,
    async function calculationPrice(isLatest) {
      const userId = memberId() ?? (await walkInCustomerId())
      await loadMissingPrices()
      if (!isLatest()) return undefined
      const price = await unwrap(
        runWithoutErrorMessages(() => computePrice(toPricingPayload(billing, rows.value, userId))),
      )
      if (isLatest() && !isCartPriced(rows.value, price?.skuItems ?? [])) throw new ReplyError('')
      if (isLatest()) removeIneffectiveCoupons(billing, price)
      return { userId, price }
    },
    saved?.priced,
  )

  return {
    get rows() {
      return rows.value
    },
    pricing,
    addCart: (goods: GoodsSpu, sku?: SkuOffer) =>
      void (rows.value = addToCart(rows.value, { goods, sku, userId: sku && memberId() })),
    setQuantity: (row: CartRow, quantity: number) =>
      void (rows.value = setCartRowQuantity(rows.value, cartRowKey(row), quantity)),
    delCartGoods: (row: CartRow) => void (rows.value = removeFromCart(rows.value, cartRowKey(row))),
    /** Calculates the price again. Member prices are reloaded, because the member may have reached another level. */
    recalculatePrices() {
      rows.value = rows.value.map((row) => ({ ...row, userId: undefined }))
      pricingRound.value++
    },
    clear: () => void (rows.value = []),
  }
}

export type CartModel = ReturnType<typeof useCart>
