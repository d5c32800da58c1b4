import type { Part } from '../../app.ts'
import { total } from '../../frame/figures.ts'
import { paged, select } from '../../frame/rows.ts'
import { roundMoney } from '../../frame/values.ts'
import type { Store } from '../../store.ts'
import type { Customer } from '../customers/customers.samples.ts'
import { pageOf } from './pages.ts'
import { subjectOf } from './team.ts'

interface Change {
  delta: number
  createTime: string
}

/** With 1 what came in, with 2 what went out. */
const inDirection = <C extends Change>(changes: C[], type = '1') =>
  select(changes, { descs: 'create_time' }).filter(({ delta }) => delta > 0 === (type === '1'))

/** How a customer's points have come about; what no order explains he had from the start, or has handed in. */
function pointsHistory({ pointsChanges }: Store, { id, pointsCurrent, createTime }: Customer) {
  const earned = select(pointsChanges.rows, { userId: id }).map(({ points, createTime, id }) => ({
    ...{ id, delta: points, createTime },
    type: points > 0 ? 12 : 3,
    desc: points > 0 ? '订单消费获得积分' : '订单退款，积分退回',
  }))
  const rest = roundMoney(pointsCurrent - total(earned, ({ delta }) => delta))
  if (!rest) return earned
  const first = { id: `first-${id}`, delta: rest, createTime }
  return [
    rest > 0
      ? { ...first, type: 1, desc: '成为会员时获得' }
      : { ...first, type: 101, desc: '积分商城兑换礼品' },
    ...earned,
  ]
}

export const pointsSummary = (store: Store, customer: Customer) => {
  const history = pointsHistory(store, customer)
  const sumOf = (type: string) => Math.abs(total(inDirection(history, type), ({ delta }) => delta))
  return { current: customer.pointsCurrent, used: sumOf('2'), total: sumOf('1') }
}

/** Money and points of a consumer account. */
export const balances: Part = (api, store) => {
  const { balanceChanges, customers, pointsChanges } = store

  api.distribution.get('/das/:who/yue/summary', ({ user, params }) => {
    const { id, balance: current } = subjectOf(store, user, params.who)
    const recharges = select(balanceChanges.rows, { userId: id }).filter(
      ({ type }) => type === 1 || type === 2,
    )
    return { current, total: total(recharges, ({ delta }) => delta) }
  })
  api.distribution.get('/das/:who/yue/details', ({ user, params, query }) => {
    const changes = select(balanceChanges.rows, { userId: subjectOf(store, user, params.who).id })
    const rows = inDirection(changes, query.type).map(({ createTime: time, ...one }) => ({ ...one, time }))
    return pageOf(rows, query)
  })

  api.distribution.get('/das/:who/points/summary', ({ user, params }) =>
    pointsSummary(store, subjectOf(store, user, params.who)),
  )
  api.distribution.get('/das/:who/points/details', ({ user, params, query }) => {
    const history = inDirection(pointsHistory(store, subjectOf(store, user, params.who)), query.type)
    return pageOf(
      history.map(({ createTime: time, ...one }) => ({ ...one, time })),
      query,
    )
  })

  /** Those of the shop's customers. */
  api.get('/mall/pointsrecord/page', ({ shopId, query }) => {
    const rows = pointsChanges.rows.map(({ points: amount, ...one }) => {
      const { nickName, headimgUrl } = customers.get(one.userId)
      return { ...one, amount, nickName, headimgUrl, recordType: amount > 0 ? '消费赠送' : '退款退回' }
    })
    return paged(rows, { shopId, descs: 'create_time', ...query })
  })
}
