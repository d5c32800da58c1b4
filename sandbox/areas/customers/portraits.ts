/*
 * Answers the request for a customer's profile with figures worked out from the store at that
 * moment, so nothing has to be kept up to date. Paid orders give the total and its split by
 * category, held cards give the number and balance, and rewards give the commission. The total and
 * the split both start from the takings of the same orders, which is what makes them agree.
 */
import type { Part } from '../../app.ts'
import { groups, total } from '../../frame/figures.ts'
import { isHeldBy } from '../counter/cards.samples.ts'
import { share } from '../counter/pricing.ts'
import { createRewards, isOffered } from '../finance/rewards.ts'
import { cardSale, isDeal, itemsSold, takings } from '../orders/order.ts'

/** What customers have bought, hold and are, in figures. */
export const portraits: Part = (api, store) => {
  const { categories, customers, goods, levels, orders, userCards } = store
  const rewardsOf = createRewards(store)
  /** Cards are no goods, nor are bare amounts, and goods may have no category. */
  const categoryOf = (orderType: number, spuId: string) => {
    // The id of a card or bare amount may match no goods, so a failed search is allowed and leads
    // to the fallback names below.
    const spu = goods.rows.find((one) => one.id === spuId)
    const category = categories.rows.find(({ id }) => id === spu?.categoryFirst)
    return category?.name ?? (orderType === cardSale.orderType ? '会员卡' : '未分类')
  }

  api.get('/mall/user/profile', ({ query }) => {
    const { id, balance, userLevelId } = customers.get(query.id)
    const paid = orders.rows.filter((order) => order.userId === id && isDeal(order))
    const amount = total(paid, takings)
    // They add up to what he has paid: once for a card, and not again for what he gets with it.
    const bought = paid.flatMap((order) => {
      // If no items count as sold, the order's full item list is used, so that its takings still
      // land in some category.
      const kept = itemsSold(order)
      const items = kept.length ? kept : order.listOrderItem
      const prices = items.map((item) => item.paymentPrice)
      // The item prices serve only as weights for splitting the takings. The parts come back in
      // the order of the prices, so place finds the item that belongs to each part.
      return share(takings(order), prices).map((part, place) => ({
        part,
        category: categoryOf(order.orderType, items[place]!.spuId),
      }))
    })
    // Parts of zero are dropped first, or a category could appear with an amount of 0.
    const byCategory = groups(
      bought.filter(({ part }) => part),
      ({ category }) => category,
    )
    const held = userCards.rows.filter(isHeldBy(id))
    // Only cards of type 1 count towards the stored balance. Other cards are still included in the
    // number of cards.
    const stored = held.filter((card) => card.cardType === 1)
    return {
      asset: {
        balance,
        commission: total(rewardsOf(id).filter(isOffered), (one) => one.value),
        cardNum: held.length,
        cardBalance: total(stored, (card) => card.remainAmount),
      },
      comsume: {
        count: paid.length,
        amount,
        firstCategoryStat: byCategory.map(([categoryName, parts]) => ({
          categoryName,
          amount: total(parts, ({ part }) => part),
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
