import type { Part } from '../../app.ts'
import { type Period, earlier, groups, perCent, thisMonth, today, total } from '../../frame/figures.ts'
import { type Query, paged, select } from '../../frame/rows.ts'
import { roundMoney } from '../../frame/values.ts'
import { itemsSold } from '../orders/order.ts'
import { type Order, createFigures, figuresOf, spent } from './figures.ts'

/** Today, if a query names no days. */
const daysOf = ({ startTime = today(), endTime = today() }: Query): Period => [startTime, endTime]

const bandOf = (amount: number) => {
  if (amount < 50) return '50元以下'
  if (amount < 100) return '50-100元'
  return amount < 300 ? '100-300元' : '300元以上'
}

/** What sells, to whom, and how cards are used up. */
export const analyses: Part = (api, store) => {
  const { cards, customers, goods, userCards } = store
  const { ordersIn, usesIn } = createFigures(store)
  const itemsIn = (shopId: string, period: Period) =>
    figuresOf(ordersIn(shopId, period)).paid.flatMap(itemsSold)

  api.get('/mall/goodsspu/spuAnalysis', ({ query: { shopId = '', goodsType = '', orderBy, ...query } }) => {
    const ranked = new Set(select(goods.rows, { goodsType }).map((one) => one.id))
    const sold = itemsIn(shopId, daysOf(query)).filter((item) => ranked.has(item.spuId))
    const rows = groups(sold, (item) => item.spuId).map(([spuId, items]) => ({
      spuId,
      spuName: items[0]!.spuName,
      saleCount: total(items, (item) => item.quantity),
      salePrice: total(items, (item) => item.paymentPrice),
    }))
    return paged(rows, { ...query, descs: orderBy === 'price' ? 'salePrice' : 'saleCount' })
  })
  api.get('/mall/goodsspu/spuAnalysisTotal', ({ query: { shopId = '' } }) => {
    const offered = select(goods.rows, { shopId })
    const sold = new Set(itemsIn(shopId, [thisMonth(), thisMonth()]).map((item) => item.spuId))
    return {
      countTotal: offered.filter((one) => Number(one.shelf) === 1).length,
      saleTotal: offered.filter((one) => one.saleNum).length,
      monthSaleTotal: offered.filter((one) => sold.has(one.id)).length,
    }
  })

  api.get('/mall/transaction/analysis/kpi', ({ query }) => {
    const found = ordersIn(query.shopId, daysOf(query))
    const { visits, ordering, ordered, paid, buyers, amount, customerPrice } = figuresOf(found)
    const visitors = 2 * ordering
    return {
      visitorUserCount: visitors,
      visitorCount: visits,
      createOrderUserCount: ordering,
      createOrderCount: found.length,
      createOrderAmount: ordered,
      payUserCount: buyers,
      payOrderCount: paid.length,
      payOrderAmount: amount,
      customerPrice,
      voConversionRate: perCent(ordering, visitors),
      opConversionRate: perCent(buyers, ordering),
      vpConversionRate: perCent(buyers, visitors),
    }
  })
  api.get('/mall/transaction/analysis/constitute', ({ query }) => {
    const [from, to] = daysOf(query)
    const known = new Set(
      figuresOf(ordersIn(query.shopId, ['', earlier(from)])).paid.map((one) => one.userId),
    )
    return groups(figuresOf(ordersIn(query.shopId, [from, to])).paid, ({ userId }) =>
      known.has(userId) ? '老成交客户' : '新成交客户',
    ).map(([name, found]) => {
      const { buyers, amount, customerPrice } = figuresOf(found)
      return { name, purchaseCount: buyers, purchaseAmount: amount, purchaseCustomerPrice: customerPrice }
    })
  })
  api.get('/mall/transaction/analysis/orderAmount/distribution', ({ query }) => {
    const { paid, amount: all } = figuresOf(ordersIn(query.shopId, daysOf(query)))
    return groups(select(paid, { ascs: 'payment_price' }), (order) => bandOf(order.paymentPrice)).map(
      ([name, found]) => {
        const { amount } = figuresOf(found)
        return { name, amount, scale: perCent(amount, all) }
      },
    )
  })
  api.get('/mall/transaction/analysis/geo/distribution', ({ query }) => {
    const { paid } = figuresOf(ordersIn(query.shopId, daysOf(query)))
    const provinceOf = ({ userId }: Order) => customers.rows.find((one) => one.id === userId)?.province ?? ''
    return groups(paid, provinceOf).map(([areaProvince, found]) => {
      const { amount, customerPrice } = figuresOf(found)
      return { areaProvince, paymentPrise: amount, orderCount: found.length, customerPrice }
    })
  })

  api.get('/mall/card/rate/stat', ({ shopId, query: { type = '' } }) => {
    const held = select(userCards.rows, { shopId, cardType: type })
    const isStored = type === '1'
    const remainingAmount = total(held, (card) => (isStored ? card.remainAmount : card.remainNum))
    const consumedAmount = total(held, (card) => (isStored ? card.consumPrice : card.consumeTimes))
    const totalAmount = remainingAmount + consumedAmount
    return { rate: perCent(consumedAmount, totalAmount), remainingAmount, consumedAmount, totalAmount }
  })
  api.get('/mall/card/time/stat', ({ shopId, query }) => {
    const yesterday = earlier(today())
    const uses = usesIn(shopId, [query.startDate ?? yesterday, query.endDate ?? yesterday])
    const cross = uses.filter(({ card, order }) => order && order.shopId !== card.shopId)
    const countOf = (some: typeof uses) => some.filter((use) => use.amount > 0).length
    const [totalAmount, totalCount] = [spent(uses), countOf(uses)]
    const [crossAmount, crossCount] = [spent(cross), countOf(cross)]
    return {
      ...{ totalAmount, totalCount, crossAmount, crossCount },
      selfAmount: roundMoney(totalAmount - crossAmount),
      selfCount: totalCount - crossCount,
    }
  })
  api.get('/mall/card/sale/stat', ({ shopId, query: { type = '', sortColumn = '' } }) => {
    const rows = select(cards.rows, { shopId, cardType: type }).map(({ id, name, cardType, amount }) => {
      const num = userCards.rows.filter((card) => card.cardId === id).length
      return { name, type: cardType, amount: num * amount, num }
    })
    return select(rows, { descs: sortColumn })
  })
}
