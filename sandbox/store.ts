import { createAccess } from './access.ts'
import { sampleCards, sampleRights, sampleUserCards } from './areas/cards.samples.ts'
import { sampleCouponUsers, sampleCoupons } from './areas/coupons.ts'
import { completeCustomer, sampleCustomers, sampleLevels } from './areas/customers.samples.ts'
import { sampleCategories, sampleGoods, sampleShopCategories } from './areas/goods.samples.ts'
import { completeGoods } from './areas/goods.ts'
import { completeOrder, sampleOrders } from './areas/orders.samples.ts'
import { sampleUsers } from './areas/session.ts'
import { sampleShops } from './areas/shops.ts'
import { table } from './frame/rows.ts'
import type { Settings } from './settings.ts'

/** The records that several areas share. They refer to each other, so each kind comes after those it names. */
export function createStore(settings: Settings) {
  const shops = table(sampleShops(settings))
  const coupons = table(sampleCoupons(shops.rows))
  const rights = sampleRights()

  const categories = table(sampleCategories())
  const shopCategories = table(sampleShopCategories(shops.rows))
  const goods = table(
    sampleGoods(shops.rows, categories.rows, shopCategories.rows, coupons.rows),
    completeGoods(shops),
  )

  const levels = table(sampleLevels(shops.rows, rights))
  const customers = table(sampleCustomers(shops.rows, levels.rows), completeCustomer)
  const couponUsers = table(sampleCouponUsers(coupons.rows, customers.rows))

  const cards = table(sampleCards(shops.rows, goods.rows, coupons.rows, rights))
  const userCards = table(sampleUserCards(cards.rows, customers.rows))
  const orders = table(
    sampleOrders(shops.rows, goods.rows, customers.rows, cards.rows, userCards.rows),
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
    goods,
    levels,
    customers,
    cards,
    userCards,
    orders,
  }
}

export type Store = ReturnType<typeof createStore>
