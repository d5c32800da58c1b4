/*
 * Works out from the orders in the store what the people referred by an agent have bought, and
 * serves it as a summary, as lists of agents and fans, by period and as single orders. Most
 * endpoints first turn the name in the path into a customer, then pass the customer's id to the
 * shared helpers. Periods are compared as the beginning of the creation time, so one helper
 * handles months, days and the whole past. The last endpoint is separate: it starts from shops
 * instead of referrals.
 */
import type { EndpointGroup } from '../../api.ts'
import { filterAndSort } from '../../framework/createTable.ts'
import { sumAmounts } from '../../framework/statistics.ts'
import { timeText, roundMoney } from '../../framework/values.ts'
import { isPaidAndKept, revenueAfterRefunds } from '../orders/order.ts'
import { isChargingSite } from '../shop/shops.ts'
import { isCompletedOrder } from './earnings.ts'
import { monthOrDayWithDashes, toDistributionPage } from './paging.ts'
import { createTeamQueries, requireCustomer } from './team.ts'

/** Endpoints for the people whom an agent has referred, and for the sales to these people. */
export const agentTeamEndpoints: EndpointGroup = (api, store) => {
  const { downlineAgentsOf, downlineOf, fansOf, isAgent, levelOf } = createTeamQueries(store)
  const { orders, shops, users } = store

  const ordersOf = (id: string) => orders.rows.filter((order) => order.userId === id)
  /** Returns the paid orders of all people referred by an agent. `time` is a month or day, e.g. "2026-12", or empty for all. */
  const ordersOfDownline = (id: string, time: string) =>
    downlineOf(id).flatMap((one) =>
      ordersOf(one.id).filter((order) => isPaidAndKept(order) && order.createTime.startsWith(time)),
    )
  // These are purchases by the people referred, so the agent's own orders don't count.
  const sales = (id: string, time: string) => sumAmounts(ordersOfDownline(id, time), revenueAfterRefunds)
  // Adds the sales of each agent below, and of the agents below them, until someone has no agents
  // left. Referrals must therefore never form a circle, or this wouldn't end.
  const teamSales = (id: string, time: string): number =>
    roundMoney(sales(id, time) + sumAmounts(downlineAgentsOf(id), (agent) => teamSales(agent.id, time)))

  // The number created includes unpaid orders, while the amount covers only orders that are paid
  // and kept. The two can't be divided to get an average price.
  function orderAndDownlineCounts(id: string) {
    const placed = ordersOf(id)
    return {
      order: {
        created: placed.length,
        cancel: placed.filter((order) => [5, 6].includes(order.status)).length,
        amount: sumAmounts(placed.filter(isPaidAndKept), revenueAfterRefunds),
      },
      children: { directAgentCnt: downlineAgentsOf(id).length, directFansCnt: fansOf(id).length },
    }
  }

  api.distribution.get('/das/agent/:who/summary', ({ user, params }) => {
    const person = requireCustomer(store, user, params.who)
    const month = timeText().slice(0, 7)
    // Every full 10 in sales gives one growth point, counted over the whole past and not just this
    // month.
    const growth = Math.floor(sales(person.id, '') / 10)
    // The next goal is the next multiple of 500 above the current growth. Sales of 5230 give 523
    // points, a goal of 1000 and 477 left. The added 1 matters at the limit: exactly 500 points
    // lead to 1000, not to a goal already reached.
    const next = 500 * Math.ceil((growth + 1) / 500)
    return {
      ...orderAndDownlineCounts(person.id),
      info: { level: levelOf(person), avatar: person.headimgUrl, name: person.nickName },
      monthlyPerf: { salesAmount: sales(person.id, month), teamAmount: teamSales(person.id, month) },
      growthInfo: { current: growth, nextLevelGrowth: next, leftGrowth: next - growth },
    }
  })

  const member = (id: string) => {
    const { headimgUrl: avatar, nickName: name, createTime } = requireCustomer(store, undefined, id)
    return { uid: id, name, avatar, level: levelOf(requireCustomer(store, undefined, id)), createTime }
  }
  api.distribution.get('/das/perf/:who/agent', ({ user, params }) => ({
    details: downlineAgentsOf(requireCustomer(store, user, params.who).id).map(({ id }) => {
      // The creation time is taken out of the member's data because agents show it beside the
      // member, as a day only. Fans show it inside the member, in seconds since 1970.
      const { createTime: time, ...one } = member(id)
      return { ...orderAndDownlineCounts(id), member_id: id, info: { member: one, time: time.slice(0, 10) } }
    }),
  }))
  api.distribution.get('/das/perf/:who/fans', ({ user, params }) => ({
    details: fansOf(requireCustomer(store, user, params.who).id).map(({ id }) => {
      const { createTime, ...one } = member(id)
      return {
        ...orderAndDownlineCounts(id),
        member_id: id,
        info: { member: { ...one, time: Math.floor(Date.parse(createTime) / 1000) } },
      }
    }),
  }))

  api.distribution.get('/das/perf/:who/stat/:period', ({ user, params }) => {
    const time = monthOrDayWithDashes(params.period)
    // For an agent, the amount includes the sales of the agents below. For others, it covers only
    // the people they have referred themselves.
    const toPerformanceItem = (id: string) => {
      const { createTime, ...one } = member(id)
      return {
        user: { member: one, time: createTime },
        performance: {
          teamAmount: isAgent(requireCustomer(store, user, id)) ? teamSales(id, time) : sales(id, time),
        },
      }
    }
    const { id } = requireCustomer(store, user, params.who)
    return {
      self: toPerformanceItem(id),
      details: downlineAgentsOf(id).map((one) => toPerformanceItem(one.id)),
    }
  })
  api.distribution.get('/das/front/points/:who/details/:period', ({ user, params, query }) => {
    const { id } = requireCustomer(store, user, params.who)
    // Sorting has to come before splitting into pages, so that the newest orders are on the first
    // page.
    return toDistributionPage(
      filterAndSort(ordersOfDownline(id, monthOrDayWithDashes(params.period)), { descs: 'create_time' }).map(
        (order) => ({
          id: order.id,
          uid: order.userId,
          uname: order.userName,
          orderId: order.orderNo,
          orderPrice: revenueAfterRefunds(order),
          orderUname: order.listOrderItem[0]?.spuName,
          updatedTime: order.createTime,
          status: isCompletedOrder(order) ? 1 : 0,
        }),
      ),
      query,
    )
  })

  // Returns the shops whose managers belong to an agent's team. The local back end returns the same shops for every agent.
  api.mall.get('/mallapi/useragentapplyrecord/getLowerLevelAgent/:id', () => {
    const month = timeText().slice(0, 7)
    // The first shop and the charging sites are left out.
    const run = shops.rows.slice(1).filter((shop) => !isChargingSite(shop))
    return run.flatMap((shop) => {
      const bound = users.rows.filter((user) => user.shopId === shop.id && user.userId)
      // An account of type 2 is preferred as leader, and otherwise the first account linked to a
      // customer is used. A shop without any linked account is dropped from the reply.
      const leader = bound.find(({ type }) => type === '2') ?? bound[0]
      // Only the number of these orders is returned as monthSales, not their value.
      const sales = orders.rows.filter(
        (one) => one.shopId === shop.id && one.createTime.startsWith(month) && isPaidAndKept(one),
      )
      return leader ? [{ ...shop, groupHeader: leader.userId, monthSales: sales.length }] : []
    })
  })
}
