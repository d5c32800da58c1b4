/*
 * Serves the balance and points of customers, both as summaries and as lists of changes. Balance
 * figures come straight from the stored changes. Points pass through pointsHistory, which adds an
 * entry for whatever the stored changes don't explain, and both pointsSummary and the details
 * endpoint build on that history so that they agree. filterByDirection then splits changes into
 * increases and decreases by the sign of `delta`.
 */
import type { EndpointGroup } from '../../api.ts'
import { paginate, filterAndSort } from '../../framework/createTable.ts'
import { sumAmounts } from '../../framework/statistics.ts'
import { roundMoney } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import type { Customer } from '../customers/customers.samples.ts'
import { toDistributionPage } from './paging.ts'
import { createUncreditedRewardsLookup } from './rewards.ts'
import { requireCustomer } from './team.ts'

/**
 * The least a change needs to be filtered and sorted here. `delta` is signed: positive adds,
 * negative takes away.
 */
interface BalanceChange {
  delta: number
  createTime: string
}

/** Filters balance changes by type and sorts them by time. `type` "1": increases, "2": decreases. */
const filterByDirection = <C extends BalanceChange>(changes: C[], type = '1') =>
  filterAndSort(changes, { descs: 'create_time' }).filter(({ delta }) => delta > 0 === (type === '1'))

/** Returns a customer's points history. Points that don't come from orders are combined into one entry. */
function pointsHistory({ pointsChanges }: Store, { id, pointsCurrent, createTime }: Customer) {
  const earned = filterAndSort(pointsChanges.rows, { userId: id }).map(({ points, createTime, id }) => ({
    ...{ id, delta: points, createTime },
    type: points > 0 ? 12 : 3,
    desc: points > 0 ? '订单消费获得积分' : '订单退款，积分退回',
  }))
  // With 120 current points and stored changes of +50 and -10, the rest is 80 and becomes a
  // joining gift. With 20 current points it is -20 and becomes an exchange for gifts. Rounding
  // keeps tiny fractions from producing an entry.
  const rest = roundMoney(pointsCurrent - sumAmounts(earned, ({ delta }) => delta))
  if (!rest) return earned
  // The id is built from the customer's, so it stays the same between requests. The time is when
  // the customer was created, not that of a change.
  const first = { id: `first-${id}`, delta: rest, createTime }
  return [
    rest > 0
      ? { ...first, type: 1, desc: '成为会员时获得' }
      : { ...first, type: 101, desc: '积分商城兑换礼品' },
    ...earned,
  ]
}

const pointsSummary = (
  store: Store,
  customer: Customer,
): { current: number; used: number; total: number } => {
  // As the history includes the rest, `total` minus `used` equals `current` apart from rounding:
  // +80, +50 and -10 give 130 - 10 = 120.
  const history = pointsHistory(store, customer)
  // Decreases add up to a negative number, but `used` is reported as a positive one.
  const sumOf = (type: string) => Math.abs(sumAmounts(filterByDirection(history, type), ({ delta }) => delta))
  return { current: customer.pointsCurrent, used: sumOf('2'), total: sumOf('1') }
}

export const balanceAndPointsEndpoints: EndpointGroup = (api, store) => {
  const { balanceChanges, customers, pointsChanges } = store

  api.distribution.get('/das/:who/yue/summary', ({ user, params }) => {
    const { id, balance: current } = requireCustomer(store, user, params.who)
    // Only top-ups and bonuses count towards the total. Refunds, type 4, also raise the balance
    // but are not recharges.
    const recharges = filterAndSort(balanceChanges.rows, { userId: id }).filter(
      ({ type }) => type === 1 || type === 2,
    )
    return { current, total: sumAmounts(recharges, ({ delta }) => delta) }
  })
  api.distribution.get('/das/:who/yue/details', ({ user, params, query }) => {
    const changes = filterAndSort(balanceChanges.rows, {
      userId: requireCustomer(store, user, params.who).id,
    })
    // The renaming to `time` comes after filterByDirection, which sorts by the creation time and
    // needs the old field.
    const rows = filterByDirection(changes, query.type).map(({ createTime: time, ...one }) => ({
      ...one,
      time,
    }))
    return toDistributionPage(rows, query)
  })

  api.distribution.get('/das/:who/points/summary', ({ user, params }) =>
    pointsSummary(store, requireCustomer(store, user, params.who)),
  )
  api.distribution.get('/das/:who/points/details', ({ user, params, query }) => {
    const history = filterByDirection(
      pointsHistory(store, requireCustomer(store, user, params.who)),
      query.type,
    )
    return toDistributionPage(
      history.map(({ createTime: time, ...one }) => ({ ...one, time })),
      query,
    )
  })

  /** Returns the points history of all customers of the shop. */
  api.get('/mall/pointsrecord/page', ({ shopId, query }) => {
    // Lists the stored changes only, without the entry that pointsHistory adds for the rest.
    const rows = pointsChanges.rows.map(({ points: amount, ...one }) => {
      const { nickName, headimgUrl } = customers.get(one.userId)
      return { ...one, amount, nickName, headimgUrl, recordType: amount > 0 ? '消费赠送' : '退款退回' }
    })
    return paginate(rows, { shopId, descs: 'create_time', ...query })
  })

  const pendingOf = createUncreditedRewardsLookup(store)
  api.legacy('coin.my_coin', ({ fields }) => {
    const customer = customers.get(fields.user_id)
    const { current, used, total: earned } = pointsSummary(store, customer)
    // Rewards not yet credited are reported separately and are not part of the current points.
    const waiting = sumAmounts(pendingOf(customer.id, { assetType: '3' }), ({ value }) => value)
    return { memberNowCoin: current, memberTayCoin: waiting, memberUseCoin: used, memberSumCoin: earned }
  })
}
