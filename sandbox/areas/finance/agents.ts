/*
 * Answers requests about one agent: a summary with growth figures, the agents and fans below him,
 * sales per period and the orders behind them. The handlers resolve the person with subjectOf,
 * follow the relations from createTeam and add up the takings of matching orders. A period is a
 * prefix of createTime, so the same filter serves a month or a longer or shorter stretch. Figures
 * are computed on request and nothing is written to the store.
 */
import type { Part } from '../../app.ts'
import { total } from '../../frame/figures.ts'
import { select } from '../../frame/rows.ts'
import { timeText, roundMoney } from '../../frame/values.ts'
import { isDeal, takings } from '../orders/order.ts'
import { isComplete } from './earnings.ts'
import { dayText, pageOf } from './pages.ts'
import { createTeam, subjectOf } from './team.ts'

/** Who stands where, and what each one has sold. */
export const agents: Part = (api, store) => {
  const { downlineAgentsOf, downlineOf, fansOf, isAgent, levelOf } = createTeam(store)
  const { orders } = store

  const ordersOf = (id: string) => orders.rows.filter((order) => order.userId === id)
  /** What somebody's own people have bought in a period, and with the teams of his agents. */
  const soldBy = (id: string, time: string) =>
    downlineOf(id).flatMap((one) =>
      ordersOf(one.id).filter((order) => isDeal(order) && order.createTime.startsWith(time)),
    )
  const sales = (id: string, time: string) => total(soldBy(id, time), takings)
  // Adds the sales of each agent directly below to the person's own and repeats this down the
  // tree: 100 here and 40 under one agent give 140. It stops at agents with no agents below them,
  // so the relations must not form a circle.
  const teamSales = (id: string, time: string): number =>
    roundMoney(sales(id, time) + total(downlineAgentsOf(id), (agent) => teamSales(agent.id, time)))

  // Counts what this person ordered himself, unlike sales, which covers the people below him.
  // `created` includes orders of any status, while `amount` takes only those that pass isDeal.
  function figures(id: string) {
    const placed = ordersOf(id)
    return {
      order: {
        created: placed.length,
        cancel: placed.filter((order) => [5, 6].includes(order.status)).length,
        amount: total(placed.filter(isDeal), takings),
      },
      children: { directAgentCnt: downlineAgentsOf(id).length, directFansCnt: fansOf(id).length },
    }
  }

  api.distribution.get('/das/agent/:who/summary', ({ user, params }) => {
    const person = subjectOf(store, user, params.who)
    const month = timeText().slice(0, 7)
    // An empty prefix matches every createTime, so growth is a tenth of the sales of all time,
    // rounded down.
    const growth = Math.floor(sales(person.id, '') / 10)
    // The next multiple of 500 strictly above growth: 499 gives 500, but 500 gives 1000. Adding 1
    // before dividing does this and keeps leftGrowth at 1 or more.
    const next = 500 * Math.ceil((growth + 1) / 500)
    return {
      ...figures(person.id),
      info: { level: levelOf(person), avatar: person.headimgUrl, name: person.nickName },
      monthlyPerf: { salesAmount: sales(person.id, month), teamAmount: teamSales(person.id, month) },
      growthInfo: { current: growth, nextLevelGrowth: next, leftGrowth: next - growth },
    }
  })

  const member = (id: string) => {
    const { headimgUrl: avatar, nickName: name, createTime } = subjectOf(store, undefined, id)
    return { uid: id, name, avatar, level: levelOf(subjectOf(store, undefined, id)), createTime }
  }
  api.distribution.get('/das/perf/:who/agent', ({ user, params }) => ({
    details: downlineAgentsOf(subjectOf(store, user, params.who).id).map(({ id }) => {
      const { createTime: time, ...one } = member(id)
      return { ...figures(id), member_id: id, info: { member: one, time: time.slice(0, 10) } }
    }),
  }))
  api.distribution.get('/das/perf/:who/fans', ({ user, params }) => ({
    details: fansOf(subjectOf(store, user, params.who).id).map(({ id }) => {
      // Fans carry their time inside `member` as whole seconds since 1970, whereas the agents'
      // list has a date text beside `member`.
      const { createTime, ...one } = member(id)
      return {
        ...figures(id),
        member_id: id,
        info: { member: { ...one, time: Math.floor(Date.parse(createTime) / 1000) } },
      }
    }),
  }))

  api.distribution.get('/das/perf/:who/stat/:period', ({ user, params }) => {
    const time = dayText(params.period)
    const itemOf = (id: string) => {
      const { createTime, ...one } = member(id)
      // Somebody who is not an agent gets only the sales to his direct downline, under the same
      // field name.
      return {
        user: { member: one, time: createTime },
        performance: {
          teamAmount: isAgent(subjectOf(store, user, id)) ? teamSales(id, time) : sales(id, time),
        },
      }
    }
    const { id } = subjectOf(store, user, params.who)
    return { self: itemOf(id), details: downlineAgentsOf(id).map((one) => itemOf(one.id)) }
  })
  api.distribution.get('/das/front/points/:who/details/:period', ({ user, params, query }) => {
    const { id } = subjectOf(store, user, params.who)
    return pageOf(
      select(soldBy(id, dayText(params.period)), { descs: 'create_time' }).map((order) => ({
        id: order.id,
        uid: order.userId,
        uname: order.userName,
        orderId: order.orderNo,
        orderPrice: takings(order),
        orderUname: order.listOrderItem[0]?.spuName,
        updatedTime: order.createTime,
        status: isComplete(order) ? 1 : 0,
      })),
      query,
    )
  })
}
