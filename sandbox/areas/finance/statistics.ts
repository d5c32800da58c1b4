/*
 * Calculates the sales figures for the workbench, the data board, the shop's income pages and the
 * micro shop. The handlers share one path: pick a period, fetch its orders with `ordersIn` and
 * pass them to `calculateSalesFigures`, whose `paid` list can be narrowed and passed in again.
 * Card payments take a separate path through `usesIn`, because income was already counted when the
 * card was sold or topped up. Nothing is cached, so new orders and refunds count immediately.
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
  rowsInPeriod,
} from '../../framework/statistics.ts'
import { roundMoney } from '../../framework/values.ts'
import { isPaidWithMemberCard, revenueAfterRefunds } from '../orders/order.ts'
import {
  type Order,
  createOrderAndCardUseQueries,
  calculateSalesFigures,
  hasRefundOrRefundRequest,
  totalSpent,
} from './figures.ts'
import { ordersWithSettlementStatus, sumSettlementAmounts } from './settlements.ts'

/** Returns the period requested by the data board, and the period before it. */
function boardPeriods({ statDay, statMonth, beginDay, endDay }: Query): Period[] {
  if (beginDay && endDay) {
    // Both ends are included, hence the 1. From 2026-03-10 to 2026-03-12 is 3 days, so the range
    // before it runs from 2026-03-07 to 2026-03-09. Dates without a time are parsed as UTC, so
    // daylight saving can't produce a fraction of a day.
    const days = 1 + (Date.parse(endDay) - Date.parse(beginDay)) / 86_400_000
    return [
      [beginDay, endDay],
      [periodBefore(beginDay, days), periodBefore(beginDay)],
    ]
  }
  // A single day or month serves as both the start and the end of its period.
  const time = statDay ?? statMonth ?? today()
  return [time, periodBefore(time)].map((one) => [one, one])
}

/** Endpoints for the sales statistics on the workbench and the data board. */
export const statisticsEndpoints: EndpointGroup = (api, store) => {
  const { customers, orders, userCards } = store
  const { ordersIn, usesIn } = createOrderAndCardUseQueries(store)

  api.get('/mall/shopinfo/index', ({ shopId, query: { type } }) => {
    const time = type === '2' ? thisMonth() : today()
    // The current period must come first, because the codes below are assigned by position.
    const rows = [time, periodBefore(time)].map((one) => {
      const found = ordersIn(shopId, [one, one])
      const { visits, buyers, amount, customerPrice } = calculateSalesFigures(found)
      return {
        payOrderAmount: amount,
        dealUserCount: buyers,
        customerPrice,
        visitor: visits,
        orderCount: found.length,
        orderAmount: amount,
      }
    })
    // Codes of the current and the previous period in the response. Like the remote back end, swaps them if `type` is set.
    const types = type ? [2, 1] : [1, 2]
    return rows.map((row, index) => ({ ...row, type: types[index] }))
  })

  api.get('/mall/operatedashboard', ({ query }) => {
    const shopId = query.shopId ?? ''
    return boardPeriods(query).map((period) => {
      const found = ordersIn(shopId, period)
      const { visits, paid, buyers, amount, customerPrice } = calculateSalesFigures(found)
      // Splits the paid orders by order type. Filtering them for payment again changes nothing.
      const of = (...kinds: number[]) =>
        calculateSalesFigures(paid.filter((order) => kinds.includes(order.orderType)))
      const [goods, service, cashier, other] = [of(1, 7), of(2, 5), of(14), of(3, 4)]
      // Type 8 covers both top-ups and card sales, which `isTopUp` tells apart. The order of the
      // two flags must match the names on the left.
      const [topUp, card] = [true, false].map((wanted) =>
        calculateSalesFigures(of(8).paid.filter((order) => order.isTopUp === wanted)),
      ) as [typeof goods, typeof goods]
      // Searches all orders of the period, not just `paid`, so that an order still counts here
      // after a refund has removed it from the paid ones. An order with a mere refund request is
      // counted too, but adds no amount.
      const returned = found.filter(hasRefundOrRefundRequest)
      // Looks for earlier paid orders in all shops, not just this one. The comparison is textual:
      // with a start of "2026-12-24", an order at "2026-12-24 09:00" isn't earlier, because the
      // longer string sorts later.
      const isNew = ({ userId }: Order) =>
        !orders.rows.some((one) => one.userId === userId && one.isPay === '1' && one.createTime < period[0])
      // The type of the paid order decides the group. Old payments have no order, so the type of
      // the card decides instead.
      const uses = groupRows(usesIn(shopId, period), ({ card, order }) => {
        const orderType = order?.orderType
        if (orderType === 14) return 'cashier'
        return (orderType ? [2, 5].includes(orderType) : card.cardType !== 1) ? 'service' : 'goods'
      })
      // A group without payments is missing from the list and counts as 0.
      const usedFor = (what: string) => totalSpent(uses.find(([key]) => key === what)?.[1] ?? [])
      const held = filterAndSort(userCards.rows, { shopId })
      // A person with several cards counts once.
      const holders = new Set(held.map((one) => one.userId))
      const newHolders = new Set(rowsInPeriod(held, period).map((one) => one.userId)).size
      // The incomes by order type are parts of `dayIncome`, whereas `memberIncome` cuts across
      // them. Card refunds are left out of `refundAmount`, because they already reduce the card
      // payments.
      return {
        dayIncome: amount,
        goodsIncome: goods.amount,
        serviceIncome: service.amount,
        cardIncome: card.amount,
        rechargeIncome: topUp.amount,
        cashierIncome: cashier.amount,
        memberIncome: calculateSalesFigures(paid.filter((order) => holders.has(order.userId))).amount,
        otherIncome: other.amount,
        refundAmount: sumAmounts(returned, (order) => (isPaidWithMemberCard(order) ? 0 : order.refundAmount)),
        goodsCardPayIncome: usedFor('goods'),
        serviceCardPayIncome: usedFor('service'),
        cashierCardPayIncome: usedFor('cashier'),
        payOrderCount: paid.length,
        spuOrderCount: goods.paid.length,
        serviceOrderCount: service.paid.length,
        buyCardOrderCount: card.paid.length,
        chargeOrderCount: topUp.paid.length,
        cashierOrderCount: cashier.paid.length,
        otherOrderCount: other.paid.length,
        refundOrderCount: returned.length,
        visitorCount: visits,
        memberCount: filterAndSort(customers.rows, { shopId }).length,
        dealCount: buyers,
        newDealCount: calculateSalesFigures(paid.filter(isNew)).buyers,
        customerPrice,
        cardMemberCount: holders.size,
        newMemberCount: newHolders,
        newMemberCountRadio: percentage(newHolders, buyers),
      }
    })
  })

  api.get('/mall/orderInfo/statics/:shopId', ({ params }) => {
    // The empty start sorts before every date, so this covers everything up to today.
    const all = calculateSalesFigures(ordersIn(params.shopId, ['', today()]))
    const month = calculateSalesFigures(rowsInPeriod(all.paid, [thisMonth(), thisMonth()]))
    // Days of the month so far, including today. This is at least 1, so the averages never divide
    // by zero.
    const days = new Date().getDate()
    return {
      monthPayAmount: month.amount,
      monthSettlementTotalAmount: sumSettlementAmounts(month.paid),
      monthDayAvgPayAmount: roundMoney(month.amount / days),
      monthAvgSettlementAmount: roundMoney(sumSettlementAmounts(month.paid) / days),
      totalPayAmount: all.amount,
      totalSettlementAmount: sumSettlementAmounts(all.paid),
      featureSettlementAmount: sumSettlementAmounts(ordersWithSettlementStatus('1', all.paid)),
    }
  })
  api.get('/mall/orderInfo/statics/detail/:shopId', ({ params, query: { month = thisMonth() } }) => {
    const { paid } = calculateSalesFigures(ordersIn(params.shopId, [month, month]))
    // Sorting first puts the days in ascending order. The first ten characters of the time are the
    // date.
    const days = groupRows(filterAndSort(paid, { ascs: 'create_time' }), (order) =>
      order.createTime.slice(0, 10),
    )
    const rows = days.map(([monthDay, found]) => ({
      monthDay,
      totalAmount: calculateSalesFigures(found).amount,
    }))
    // A page of 31 rows holds any month completely.
    return paginate(rows, { size: 31 })
  })

  const microShop = (shopId: string, { month = thisMonth() }: Query) =>
    calculateSalesFigures(ordersIn(shopId, [month, month]))
  api.get('/mall/orderinfo/micro/stat', ({ shopId, query }) => {
    const { amount, paid } = microShop(shopId, query)
    return { amount, count: paid.length }
  })
  api.get('/mall/orderinfo/micro/page', ({ shopId, query: { current = '', size = '', ...query } }) => {
    // Prices are shown after refunds, so that they add up to the `amount` of the endpoint above.
    const rows = microShop(shopId, query).paid.map((order) => ({
      order_id: order.id,
      headimgUrl: order.headimgUrl,
      nickName: order.userName,
      paymentPrice: revenueAfterRefunds(order),
      orderNo: order.orderNo,
      name: order.listOrderItem[0]?.spuName,
      createTime: order.createTime,
      statusDesc: order.statusDesc,
    }))
    return paginate(rows, { current, size, descs: 'create_time' })
  })
}
