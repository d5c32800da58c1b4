/*
 * Computes shop statistics on request from orders, goods and cards. Most order figures take the
 * same path: queryPeriod gives the period, ordersIn fetches the orders and calculateSalesFigures
 * reduces them to paid orders, buyers and amounts. Where a result is split into groups, groupRows
 * divides the paid orders and calculateSalesFigures runs again on each group, so group figures and
 * overall figures follow the same definitions. The card endpoints work from the held cards, their
 * uses and the cards on offer instead. Nothing here changes the store.
 */
import type { EndpointGroup } from '../../api.ts'
import { type Query, paginate, filterAndSort } from '../../framework/createTable.ts'
import {
  type Period,
  periodBefore,
  groupRows,
  percentage,
  thisMonth,
  today,
  sumAmounts,
} from '../../framework/statistics.ts'
import { roundMoney } from '../../framework/values.ts'
import { unrefundedItems } from '../orders/order.ts'
import { type Order, createOrderAndCardUseQueries, calculateSalesFigures, totalSpent } from './figures.ts'

/** Returns the period of a query. Defaults to today. */
const queryPeriod = ({ startTime = today(), endTime = today() }: Query): Period => [startTime, endTime]

/**
 * Each lower bound belongs to its own range: 50 falls in the second, 100 in the third and 300 in
 * the last.
 */
const amountRange = (amount: number) => {
  if (amount < 50) return '50元以下'
  if (amount < 100) return '50-100元'
  return amount < 300 ? '100-300元' : '300元以上'
}

/** Endpoints for statistics of sold goods, customers and the use of member cards. */
export const analysisEndpoints: EndpointGroup = (api, store) => {
  const { cards, customers, goods, userCards } = store
  const { ordersIn, usesIn } = createOrderAndCardUseQueries(store)
  const itemsIn = (shopId: string, period: Period) =>
    calculateSalesFigures(ordersIn(shopId, period)).paid.flatMap(unrefundedItems)

  api.get('/mall/goodsspu/spuAnalysis', ({ query: { shopId = '', goodsType = '', orderBy, ...query } }) => {
    // Sold items don't carry the goods type here, so the goods of the wanted type are collected
    // first and the items are matched by id.
    const ranked = new Set(filterAndSort(goods.rows, { goodsType }).map((one) => one.id))
    const sold = itemsIn(shopId, queryPeriod(query)).filter((item) => ranked.has(item.spuId))
    // Gives one row per goods, adding up quantities and payments of its items. The name comes from
    // the first item, so goods sold under several names still have a single row.
    const rows = groupRows(sold, (item) => item.spuId).map(([spuId, items]) => ({
      spuId,
      spuName: items[0]!.spuName,
      saleCount: sumAmounts(items, (item) => item.quantity),
      salePrice: sumAmounts(items, (item) => item.paymentPrice),
    }))
    // `descs` stands after the spread so that `orderBy` decides the order, even if the query has a
    // `descs` of its own. Any value other than "price" ranks by quantity.
    return paginate(rows, { ...query, descs: orderBy === 'price' ? 'salePrice' : 'saleCount' })
  })
  api.get('/mall/goodsspu/spuAnalysisTotal', ({ query: { shopId = '' } }) => {
    const offered = filterAndSort(goods.rows, { shopId })
    // The month is both start and end of the period. A set is enough because the result counts
    // goods sold this month, not pieces.
    const sold = new Set(itemsIn(shopId, [thisMonth(), thisMonth()]).map((item) => item.spuId))
    return {
      countTotal: offered.filter((one) => Number(one.shelf) === 1).length,
      saleTotal: offered.filter((one) => one.saleNum).length,
      monthSaleTotal: offered.filter((one) => sold.has(one.id)).length,
    }
  })

  api.get('/mall/transaction/analysis/kpi', ({ query }) => {
    const found = ordersIn(query.shopId, queryPeriod(query))
    const { visits, ordering, ordered, paid, buyers, amount, customerPrice } = calculateSalesFigures(found)
    // Visitors are derived from the customers who ordered: 10 of them give 20 visitors. Before
    // rounding, the rate from visitor to buyer is therefore half the rate from ordering customer
    // to buyer.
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
      voConversionRate: percentage(ordering, visitors),
      opConversionRate: percentage(buyers, ordering),
      vpConversionRate: percentage(buyers, visitors),
    }
  })
  api.get('/mall/transaction/analysis/constitute', ({ query }) => {
    const [from, to] = queryPeriod(query)
    // Buyers with a paid order before the queried period begins. The period ends just before
    // `from`, so that a first purchase inside the queried period doesn't make a customer a known
    // one.
    const known = new Set(
      calculateSalesFigures(ordersIn(query.shopId, ['', periodBefore(from)])).paid.map((one) => one.userId),
    )
    // Customers are classified, not single orders: someone who first bought in this period counts
    // as new for all his orders in it.
    return groupRows(calculateSalesFigures(ordersIn(query.shopId, [from, to])).paid, ({ userId }) =>
      known.has(userId) ? '老成交客户' : '新成交客户',
    ).map(([name, found]) => {
      const { buyers, amount, customerPrice } = calculateSalesFigures(found)
      return { name, purchaseCount: buyers, purchaseAmount: amount, purchaseCustomerPrice: customerPrice }
    })
  })
  api.get('/mall/transaction/analysis/orderAmount/distribution', ({ query }) => {
    const { paid, amount: all } = calculateSalesFigures(ordersIn(query.shopId, queryPeriod(query)))
    // Sorting by price first puts the orders of the cheapest range at the front, ahead of the
    // grouping. `scale` relates each range's amount to the amount of all paid orders.
    return groupRows(filterAndSort(paid, { ascs: 'payment_price' }), (order) =>
      amountRange(order.paymentPrice),
    ).map(([name, found]) => {
      const { amount } = calculateSalesFigures(found)
      return { name, amount, scale: percentage(amount, all) }
    })
  })
  api.get('/mall/transaction/analysis/geo/distribution', ({ query }) => {
    const { paid } = calculateSalesFigures(ordersIn(query.shopId, queryPeriod(query)))
    // Orders whose customer is not found or has no province share one group with an empty name, so
    // they still count.
    const provinceOf = ({ userId }: Order) => customers.rows.find((one) => one.id === userId)?.province ?? ''
    return groupRows(paid, provinceOf).map(([areaProvince, found]) => {
      const { amount, customerPrice } = calculateSalesFigures(found)
      return { areaProvince, paymentPrise: amount, orderCount: found.length, customerPrice }
    })
  })

  api.get('/mall/card/rate/stat', ({ shopId, query: { type = '' } }) => {
    const held = filterAndSort(userCards.rows, { shopId, cardType: type })
    const isStored = type === '1'
    // Type "1" is measured in money and any other type in number of uses, so both sums must switch
    // together. With 30 remaining and 70 consumed, the rate is 70 out of 100.
    const remainingAmount = sumAmounts(held, (card) => (isStored ? card.remainAmount : card.remainNum))
    const consumedAmount = sumAmounts(held, (card) => (isStored ? card.consumPrice : card.consumeTimes))
    const totalAmount = remainingAmount + consumedAmount
    return { rate: percentage(consumedAmount, totalAmount), remainingAmount, consumedAmount, totalAmount }
  })
  api.get('/mall/card/time/stat', ({ shopId, query }) => {
    const yesterday = periodBefore(today())
    // Either end falls back to yesterday on its own, so a request with neither covers just that
    // day.
    const uses = usesIn(shopId, [query.startDate ?? yesterday, query.endDate ?? yesterday])
    // A use is cross-shop if its order belongs to another shop than the card. Uses without an
    // order count towards the shop itself.
    const cross = uses.filter(({ card, order }) => order && order.shopId !== card.shopId)
    // Uses with a zero or negative amount are left out of the counts, although totalSpent still
    // receives them.
    const countOf = (some: typeof uses) => some.filter((use) => use.amount > 0).length
    const [totalAmount, totalCount] = [totalSpent(uses), countOf(uses)]
    const [crossAmount, crossCount] = [totalSpent(cross), countOf(cross)]
    return {
      ...{ totalAmount, totalCount, crossAmount, crossCount },
      selfAmount: roundMoney(totalAmount - crossAmount),
      selfCount: totalCount - crossCount,
    }
  })
  api.get('/mall/card/sale/stat', ({ shopId, query: { type = '', sortColumn = '' } }) => {
    const rows = filterAndSort(cards.rows, { shopId, cardType: type }).map(
      ({ id, name, cardType, amount }) => {
        // The amount is the number of held cards times the card's price in the store: 3 cards at
        // 200 give 600.
        const num = userCards.rows.filter((card) => card.cardId === id).length
        return { name, type: cardType, amount: num * amount, num }
      },
    )
    // Sorting waits until the rows exist because `num` and the multiplied `amount` are not columns
    // of the stored cards.
    return filterAndSort(rows, { descs: sortColumn })
  })
}
