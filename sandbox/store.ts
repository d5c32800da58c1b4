import { createAccess } from './access.ts'
import { sampleCards, sampleRights, sampleUserCards } from './areas/cards.samples.ts'
import { sampleConsigned } from './areas/consignment.ts'
import { sampleCouponUsers, sampleCoupons } from './areas/coupons.ts'
import { completeCustomer, sampleCustomers, sampleLevels } from './areas/customers.samples.ts'
import {
  sampleCategories,
  sampleGoods,
  sampleShopCategories,
  sampleSpecs,
  sampleSpecValues,
} from './areas/goods.samples.ts'
import { completeCategory, completeGoods } from './areas/goods.ts'
import { completeOrder, sampleOrders } from './areas/orders.samples.ts'
import { sampleUsers } from './areas/session.ts'
import { isSite, sampleShops } from './areas/shops.ts'
import { table } from './frame/rows.ts'
import type { Settings } from './settings.ts'

/** The records that several areas share. They refer to each other, so each kind comes after those it names. */
export function createStore(settings: Settings) {
  const shops = table(sampleShops(settings))
  const sellers = shops.rows.filter((shop) => !isSite(shop))
  const coupons = table(sampleCoupons(sellers))
  const rights = sampleRights()

  const categories = table(sampleCategories())
  const shopCategories = table(sampleShopCategories(sellers), completeCategory)
  const specs = table(sampleSpecs(sellers))
  const specValues = table(sampleSpecValues(sellers, specs.rows))
  const complete = completeGoods(shops)
  const goods = table(
    sampleGoods(sellers, categories.rows, shopCategories.rows, specs.rows, specValues.rows, coupons.rows),
    complete,
  )
  /** What shops sell for others, apart from their own goods. */
  const consigned = table(sampleConsigned(sellers, goods.rows), (spu) => ({
    ...complete(spu),
    marketId: spu.marketId,
  }))

  const levels = table(sampleLevels(sellers, rights))
  const customers = table(sampleCustomers(sellers, levels.rows), completeCustomer)
  const couponUsers = table(sampleCouponUsers(coupons.rows, customers.rows))

  const cards = table(sampleCards(sellers, goods.rows, coupons.rows, rights))
  const userCards = table(sampleUserCards(cards.rows, customers.rows))
  const orders = table(
    sampleOrders(sellers, goods.rows, customers.rows, cards.rows, userCards.rows),
    completeOrder,
  )

  const users = table(sampleUsers(settings, shops.rows, customers.rows))
  const access = createAccess(settings, users)

  return {
    settings,
    access,
    users,
    shops,
    coupons,
    couponUsers,
    rights,
    categories,
    shopCategories,
    specs,
    specValues,
    goods,
    consigned,
    levels,
    customers,
    cards,
    userCards,
    orders,
  }
}

export type Store = ReturnType<typeof createStore>
