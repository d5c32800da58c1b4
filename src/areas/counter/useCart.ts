import { computed, shallowRef } from 'vue'
import { ignoreRefusal, isRefusal, failureText, ReplyError, unwrap } from '@/api/reply'
import { runWithoutErrorMessages } from '@/api/requestContext'
import type { GoodsSpu } from '@/areas/goods/records/goodsSpu'
import { toast } from '@/platform/dialogs'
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

/** A cart that was ordered, with what it came to. */
export interface SavedCart {
  rows: Cart
  priced: { userId: string; price: Price }
}

/**
 * What somebody is about to buy. It changes with the tap; what only the back end knows, the sku of new goods and the
 * prices of a member, follows, and then what all that comes to.
 */
export function useCart(billing: Billing, walkInCustomerId: () => Promise<string>, saved?: SavedCart) {
  const rows = shallowRef<Cart>(saved?.rows ?? [])
  const memberId = () => buyingMember(billing)?.id

  const underWay = new Map<string, Promise<void>>()
  /** Further taps don't ask for the same once more. */
  function once(key: string, request: () => Promise<void>): Promise<void> {
    const answer = underWay.get(key) ?? request().finally(() => underWay.delete(key))
    underWay.set(key, answer)
    return answer
  }

  async function loadSku({ goods }: CartRow, userId?: string) {
    try {
      const offer = await unwrap(runWithoutErrorMessages(() => getGoodsSku({ spuid: goods.id, userId })))
      const sku = offer?.spuSpecVos?.[0]
      if (!sku) throw new ReplyError('规格列表为空')
      if (userId === memberId())
        rows.value = setCartRowSku(rows.value, goods.id, { ...sku, salesPrice: offer.salesPrice }, userId)
    } catch (error) {
      // After any other failure they stay: they are on the counter, and would go unpaid.
      if (isRefusal(error)) {
        rows.value = removeFromCart(rows.value, goods.id)
        toast(failureText(error, 'action'))
      }
      throw error
    }
  }

  async function memberChange(skuIds: string[], userId: string) {
    const prices = await unwrap(runWithoutErrorMessages(() => getCheapPrice({ skuIds, userId }))).catch(
      ignoreRefusal,
    )
    if (userId === memberId()) rows.value = setMemberPrices(rows.value, prices ?? [], userId)
  }

  /** Asks what the back end has yet to tell about the rows before it can price them. */
  function loadMissingPrices(): Promise<unknown> {
    const userId = memberId()
    const fresh = rows.value.filter(({ sku }) => !sku)
    const skuIds = rows.value.flatMap((row) => (row.sku && row.userId !== userId ? row.sku.skuId : []))
    return Promise.all([
      ...fresh.map((row) => once(`${cartRowKey(row)} ${userId}`, () => loadSku(row, userId))),
      ...(userId && skuIds.length ? [once(`${skuIds} ${userId}`, () => memberChange(skuIds, userId))] : []),
    ])
  }

  /** Stock and coupons of an order that was given up are free again. */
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
    /** Also at the member's prices of now: he may have risen to another level. */
    recalculatePrices() {
      rows.value = rows.value.map((row) => ({ ...row, userId: undefined }))
      pricingRound.value++
    },
    clear: () => void (rows.value = []),
  }
}

export type CartModel = ReturnType<typeof useCart>
