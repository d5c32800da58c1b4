import type { Part } from '../../app.ts'
import {
  type Period,
  earlier,
  groups,
  perCent,
  thisMonth,
  today,
  total,
  within,
} from '../../frame/figures.ts'
import { type Query, paged, select } from '../../frame/rows.ts'
import { roundMoney } from '../../frame/values.ts'
import { isOnCard, takings } from '../orders/order.ts'
import { type Order, createFigures, figuresOf, isReturned, spent } from './figures.ts'
import { settledAs, sumOf } from './settlements.ts'

/** The period that the data board asks for, and the one before it. */
function periodsOf({ statDay, statMonth, beginDay, endDay }: Query): Period[] {
  if (beginDay && endDay) {
    const days = 1 + (Date.parse(endDay) - Date.parse(beginDay)) / 86_400_000
    return [
      [beginDay, endDay],
      [earlier(beginDay, days), earlier(beginDay)],
    ]
  }
  const time = statDay ?? statMonth ?? today()
  return [time, earlier(time)].map((one) => [one, one])
}

/** The shops' figures, on the workbench and on the data board. */
export const statistics: Part = (api, store) => {
  const { customers, orders, userCards } = store
  const { ordersIn, usesIn } = createFigures(store)

  api.get('/mall/shopinfo/index', ({ shopId, query: { type } }) => {
    const time = type === '2' ? thisMonth() : today()
    const rows = [time, earlier(time)].map((one) => {
      const found = ordersIn(shopId, [one, one])
      const { visits, buyers, amount, customerPrice } = figuresOf(found)
      return {
        payOrderAmount: amount,
        dealUserCount: buyers,
        customerPrice,
        visitor: visits,
        orderCount: found.length,
        orderAmount: amount,
      }
    })
    // The types change places when no period is asked for.
    const types = type ? [2, 1] : [1, 2]
    return rows.map((row, index) => ({ ...row, type: types[index] }))
  })

  api.get('/mall/operatedashboard', ({ query }) => {
    const shopId = query.shopId ?? ''
    return periodsOf(query).map((period) => {
      const found = ordersIn(shopId, period)
      const { visits, paid, buyers, amount, customerPrice } = figuresOf(found)
      const of = (...kinds: number[]) => figuresOf(paid.filter((order) => kinds.includes(order.orderType)))
      const [goods, service, cashier, other] = [of(1, 7), of(2, 5), of(14), of(3, 4)]
      const [topUp, card] = [true, false].map((wanted) =>
        figuresOf(of(8).paid.filter((order) => order.isTopUp === wanted)),
      ) as [typeof goods, typeof goods]
      const returned = found.filter(isReturned)
      const isNew = ({ userId }: Order) =>
        !orders.rows.some((one) => one.userId === userId && one.isPay === '1' && one.createTime < period[0])
      const uses = groups(usesIn(shopId, period), ({ card, order }) => {
        const orderType = order?.orderType
        if (orderType === 14) return 'cashier'
        return (orderType ? [2, 5].includes(orderType) : card.cardType !== 1) ? 'service' : 'goods'
      })
      const usedFor = (what: string) => spent(uses.find(([key]) => key === what)?.[1] ?? [])
      const held = select(userCards.rows, { shopId })
      const holders = new Set(held.map((one) => one.userId))
      const newHolders = new Set(within(held, period).map((one) => one.userId)).size
      return {
        dayIncome: amount,
        goodsIncome: goods.amount,
        serviceIncome: service.amount,
        cardIncome: card.amount,
        rechargeIncome: topUp.amount,
        cashierIncome: cashier.amount,
        memberIncome: figuresOf(paid.filter((order) => holders.has(order.userId))).amount,
        otherIncome: other.amount,
        refundAmount: total(returned, (order) => (isOnCard(order) ? 0 : order.refundAmount)),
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
        memberCount: select(customers.rows, { shopId }).length,
        dealCount: buyers,
        newDealCount: figuresOf(paid.filter(isNew)).buyers,
        customerPrice,
        cardMemberCount: holders.size,
        newMemberCount: newHolders,
        newMemberCountRadio: perCent(newHolders, buyers),
      }
    })
  })

  api.get('/mall/orderInfo/statics/:shopId', ({ params }) => {
    const all = figuresOf(ordersIn(params.shopId, ['', today()]))
    const month = figuresOf(within(all.paid, [thisMonth(), thisMonth()]))
    const days = new Date().getDate()
    return {
      monthPayAmount: month.amount,
      monthSettlementTotalAmount: sumOf(month.paid),
      monthDayAvgPayAmount: roundMoney(month.amount / days),
      monthAvgSettlementAmount: roundMoney(sumOf(month.paid) / days),
      totalPayAmount: all.amount,
      totalSettlementAmount: sumOf(all.paid),
      featureSettlementAmount: sumOf(settledAs('1', all.paid)),
    }
  })
  api.get('/mall/orderInfo/statics/detail/:shopId', ({ params, query: { month = thisMonth() } }) => {
    const { paid } = figuresOf(ordersIn(params.shopId, [month, month]))
    const days = groups(select(paid, { ascs: 'create_time' }), (order) => order.createTime.slice(0, 10))
    const rows = days.map(([monthDay, found]) => ({ monthDay, totalAmount: figuresOf(found).amount }))
    return paged(rows, { size: 31 })
  })

  const microShop = (shopId: string, { month = thisMonth() }: Query) =>
    figuresOf(ordersIn(shopId, [month, month]))
  api.get('/mall/orderinfo/micro/stat', ({ shopId, query }) => {
    const { amount, paid } = microShop(shopId, query)
    return { amount, count: paid.length }
  })
  api.get('/mall/orderinfo/micro/page', ({ shopId, query: { current = '', size = '', ...query } }) => {
    const rows = microShop(shopId, query).paid.map((order) => ({
      order_id: order.id,
      headimgUrl: order.headimgUrl,
      nickName: order.userName,
      paymentPrice: takings(order),
      orderNo: order.orderNo,
      name: order.listOrderItem[0]?.spuName,
      createTime: order.createTime,
      statusDesc: order.statusDesc,
    }))
    return paged(rows, { current, size, descs: 'create_time' })
  })
}
