import type { Part } from '../../app.ts'
import { groups, total } from '../../frame/figures.ts'
import { isHeldBy } from '../counter/cards.samples.ts'
import { createRewards, isOffered } from '../finance/rewards.ts'
import { isDeal, itemsSold, takings } from '../orders/order.ts'

/** What customers have bought, hold and are, in figures. */
export const portraits: Part = (api, store) => {
  const { categories, customers, goods, levels, orders, userCards } = store
  const rewardsOf = createRewards(store)
  /** Cards are no goods, and goods may have no category. */
  const categoryOf = (spuId: string) => {
    const spu = goods.rows.find((one) => one.id === spuId)
    const category = categories.rows.find(({ id }) => id === spu?.categoryFirst)
    return category?.name ?? (spu ? '未分类' : '会员卡')
  }

  api.get('/mall/user/profile', ({ query }) => {
    const { id, balance, userLevelId } = customers.get(query.id)
    const paid = orders.rows.filter((order) => order.userId === id && isDeal(order))
    const amount = total(paid, takings)
    const bought = groups(paid.flatMap(itemsSold), (item) => categoryOf(item.spuId))
    const held = userCards.rows.filter(isHeldBy(id))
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
        firstCategoryStat: bought.map(([categoryName, items]) => ({
          categoryName,
          amount: total(items, (item) => item.paymentPrice),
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
