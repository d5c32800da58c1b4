import type { EndpointGroup } from '../../api.ts'
import { groupRows, sumAmounts } from '../../framework/statistics.ts'
import { isValidCardOf } from '../counter/cards.samples.ts'
import { splitProportionally } from '../counter/pricing.ts'
import { createAgentRewardsLookup, isWithdrawable } from '../finance/rewards.ts'
import { cardSale, isPaidAndKept, unrefundedItems, revenueAfterRefunds } from '../orders/order.ts'

/** Endpoint that summarizes a customer's purchases, cards, balance and level. */
export const customerSummaryEndpoints: EndpointGroup = (api, store) => {
  const { categories, customers, goods, levels, orders, userCards } = store
  const rewardsOf = createAgentRewardsLookup(store)
  /**
   * Returns the category name of an ordered item. Cards and payments without goods have no category, so they get a fixed name.
   */
  const findCategoryName = (orderType: number, spuId: string) => {
    const spu = goods.rows.find((one) => one.id === spuId)
    const category = categories.rows.find(({ id }) => id === spu?.categoryFirst)
    return category?.name ?? (orderType === cardSale.orderType ? '会员卡' : '未分类')
  }

  api.get('/mall/user/profile', ({ query }) => {
    const { id, balance, userLevelId } = customers.get(query.id)
    const paid = orders.rows.filter((order) => order.userId === id && isPaidAndKept(order))
    const amount = sumAmounts(paid, revenueAfterRefunds)
    // Splits the paid amount of each order among its items, so that the amounts of all categories add up to the total. Goods paid
    // with a card count as 0, because the purchase of the card was already counted.
    const bought = paid.flatMap((order) => {
      const kept = unrefundedItems(order)
      const items = kept.length ? kept : order.listOrderItem
      const prices = items.map((item) => item.paymentPrice)
      return splitProportionally(revenueAfterRefunds(order), prices).map((part, place) => ({
        part,
        category: findCategoryName(order.orderType, items[place]!.spuId),
      }))
    })
    const byCategory = groupRows(
      bought.filter(({ part }) => part),
      ({ category }) => category,
    )
    const held = userCards.rows.filter(isValidCardOf(id))
    const stored = held.filter((card) => card.cardType === 1)
    return {
      asset: {
        balance,
        commission: sumAmounts(rewardsOf(id).filter(isWithdrawable), (one) => one.value),
        cardNum: held.length,
        cardBalance: sumAmounts(stored, (card) => card.remainAmount),
      },
      comsume: {
        count: paid.length,
        amount,
        firstCategoryStat: byCategory.map(([categoryName, parts]) => ({
          categoryName,
          amount: sumAmounts(parts, ({ part }) => part),
        })),
      },
      cards: held.map(({ cardName, cardType, remainAmount, startTime, endTime }) => ({
        cardName,
        balance: cardType === 1 ? remainAmount : 0,
        startTime,
        endTime,
      })),
      levelRecords: levels.rows
        .filter((level) => level.id === userLevelId)
        .map((level) => ({ levelName: level.name, endTime: '' })),
    }
  })
}
