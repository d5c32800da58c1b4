import { computed, shallowRef } from 'vue'
import { ifRefused, isRefusal, reasonOf, Refused, unwrap } from '@/api/reply'
import { quietly } from '@/api/requestContext'
import type { GoodsSpu } from '@/areas/goods/records/goodsSpu'
import { toast } from '@/platform/dialogs'
import { computePrice, getCheapPrice, getGoodsSku } from './api/pricing'
import type { Price, SkuOffer } from './api/pricing'
import { leaveIdleCoupons } from './leaveIdleCoupons'
import { memberOf, toPrice } from './records/billing'
import type { Billing } from './records/billing'
import {
  isPriced,
  keyOf,
  withMemberPrices,
  withOneMore,
  withQuantity,
  withSku,
  without,
} from './records/cart'
import type { Cart, CartRow } from './records/cart'
import { useReckoning } from './useReckoning'

/** A cart that was ordered, with what it came to. */
export interface HeldCart {
  rows: Cart
  priced: { userId: string; price: Price }
}

/**
 * What somebody is about to buy. It changes with the tap; what only the back end knows, the sku of new goods and the
 * prices of a member, follows, and then what all that comes to.
 */
export function useCart(billing: Billing, defaultUser: () => Promise<string>, saved?: HeldCart) {
  const rows = shallowRef<Cart>(saved?.rows ?? [])
  const memberId = () => memberOf(billing)?.id

  const underWay = new Map<string, Promise<void>>()
  /** Further taps don't ask for the same once more. */
  function once(key: string, request: () => Promise<void>): Promise<void> {
    const answer = underWay.get(key) ?? request().finally(() => underWay.delete(key))
    underWay.set(key, answer)
    return answer
  }

  async function findSku({ goods }: CartRow, userId?: string) {
    try {
      const offer = await unwrap(quietly(() => getGoodsSku({ spuid: goods.id, userId })))
      const sku = offer?.spuSpecVos?.[0]
      if (!sku) throw new Refused('规格列表为空')
      if (userId === memberId())
        rows.value = withSku(rows.value, goods.id, { ...sku, salesPrice: offer.salesPrice }, userId)
    } catch (error) {
      // After any other failure they stay: they are on the counter, and would go unpaid.
      if (isRefusal(error)) {
        rows.value = without(rows.value, goods.id)
        toast(reasonOf(error, 'action'))
      }
      throw error
    }
  }

  async function memberChange(skuIds: string[], userId: string) {
    const prices = await unwrap(quietly(() => getCheapPrice({ skuIds, userId }))).catch(ifRefused)
    if (userId === memberId()) rows.value = withMemberPrices(rows.value, prices ?? [], userId)
  }

  /** Asks what the back end has yet to tell about the rows before it can price them. */
  function complete(): Promise<unknown> {
    const userId = memberId()
    const fresh = rows.value.filter(({ sku }) => !sku)
    const skuIds = rows.value.flatMap((row) => (row.sku && row.userId !== userId ? row.sku.skuId : []))
    return Promise.all([
      ...fresh.map((row) => once(`${keyOf(row)} ${userId}`, () => findSku(row, userId))),
      ...(userId && skuIds.length ? [once(`${skuIds} ${userId}`, () => memberChange(skuIds, userId))] : []),
    ])
  }

  /** Stock and coupons of an order that was given up are free again. */
  const round = shallowRef(0)
  const cartKey = computed(() => {
    if (!rows.value.length) return undefined
    const { shopCoupon, platformCoupon } = billing
    const wanted = rows.value.map((row) => [keyOf(row), row.quantity])
    return JSON.stringify([round.value, wanted, memberId(), shopCoupon?.couponId, platformCoupon?.couponId])
  })

  const pricing = useReckoning(
    () => cartKey.value,
    async function calculationPrice(isLatest) {
      const userId = memberId() ?? (await defaultUser())
      await complete()
      if (!isLatest()) return undefined
      const price = await unwrap(quietly(() => computePrice(toPrice(billing, rows.value, userId))))
      if (isLatest() && !isPriced(rows.value, price?.skuItems ?? [])) throw new Refused('')
      if (isLatest()) leaveIdleCoupons(billing, price)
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
      void (rows.value = withOneMore(rows.value, { goods, sku, userId: sku && memberId() })),
    setQuantity: (row: CartRow, quantity: number) =>
      void (rows.value = withQuantity(rows.value, keyOf(row), quantity)),
    delCartGoods: (row: CartRow) => void (rows.value = without(rows.value, keyOf(row))),
    /** Also at the member's prices of now: he may have risen to another level. */
    recalculatePrices() {
      rows.value = rows.value.map((row) => ({ ...row, userId: undefined }))
      round.value++
    },
    clear: () => void (rows.value = []),
  }
}

export type Basket = ReturnType<typeof useCart>
