/*
 * Gives each commission a status and serves totals, monthly lists and pending rewards to the
 * distribution pages. Commissions and their statuses aren't stored: every request recalculates
 * them from the orders and withdrawals, so a refund or a decision on a withdrawal shows up at
 * once. The endpoints first resolve the customer with `requireCustomer`, then filter the rewards
 * and finally add them up or cut out a page.
 */
import type { EndpointGroup } from '../../api.ts'
import type { Query } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { sumAmounts } from '../../framework/statistics.ts'
import { roundMoney } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import { isPaidAndKept, isPaidWithMemberCard } from '../orders/order.ts'
import { createAgentEarningsLookup, isCompletedOrder } from './earnings.ts'
import { monthWithDash, toDistributionPage } from './paging.ts'
import { requireCustomer } from './team.ts'

/** Status codes of commissions. */
const states = {
  waiting: 0,
  credited: 1,
  cancelled: 2,
  withdrawing: 10,
  withdrawn: 11,
  refused: 12,
} as const

/** Creates a function that returns an agent's commissions with their status. */
export function createAgentRewardsLookup(store: Store) {
  const earningsOf = createAgentEarningsLookup(store)
  const { withdrawals } = store

  // Checks in order of precedence: a refund, then the latest withdrawal, then the progress of the
  // order.
  function stateOf({ id, order }: { id: string; order: Store['orders']['rows'][number] }): number {
    // A commission can be requested again after a refusal, so several withdrawals may contain its
    // id. The last one counts.
    const asked = withdrawals.rows.filter(({ ids }) => ids.includes(id)).at(-1)
    // A refund of the order cancels the commission, unless the commission was already paid out.
    if (!isPaidAndKept(order) && asked?.status !== 1) return states.cancelled
    // The withdrawal's status serves as the index: 0 gives 10, 1 gives 11 and 2 gives 12.
    if (asked) return [states.withdrawing, states.withdrawn, states.refused][asked.status]!
    return isCompletedOrder(order) ? states.credited : states.waiting
  }
  return (uid: string) => earningsOf(uid).map((one) => ({ ...one, state: stateOf(one) }))
}

type Reward = ReturnType<ReturnType<typeof createAgentRewardsLookup>>[number]

const sumRewards = (rewards: Reward[]) => sumAmounts(rewards, (one) => one.value)
const isNotCancelled = ({ state }: Reward) => state !== states.cancelled
export const sumUncancelledRewards = (rewards: Reward[]): number => sumRewards(rewards.filter(isNotCancelled))
/** Whether the commission can be withdrawn. This is also possible after a refused withdrawal. */
export const isWithdrawable = ({ state }: Reward): boolean =>
  state === states.credited || state === states.refused

/**
 * Keys are the values of `withdrawStatus` in requests. They aren't the codes in `states`: "1" also
 * covers refused commissions, and "-1" covers everything but cancelled ones.
 */
const filters: Record<string, (one: Reward) => boolean> = {
  '-1': isNotCancelled,
  '0': ({ state }) => state === states.waiting,
  '1': isWithdrawable,
  '11': ({ state }) => state === states.withdrawn,
}

/**
 * Creates a function that returns a customer's rewards that are pending or cancelled.
 * `assetType` 1: money, 2: commission, 3: points. `rewardType` 1: pending, 2: cancelled.
 */
export function createUncreditedRewardsLookup(store: Store) {
  const rewardsOf = createAgentRewardsLookup(store)
  return (uid: string, { assetType = '1', rewardType = '1' }: Query) => {
    const isOver = rewardType === '2'
    // Commissions come from orders of the agent's customers. The other two asset types are based
    // on the customer's own orders.
    if (assetType === '2')
      return rewardsOf(uid)
        .filter(({ state }) => state === (isOver ? states.cancelled : states.waiting))
        .map(({ value, order }) => ({ value, order, rewardType: 16, detail: '好友下单奖励' }))
    // Money is 1% of the price, so an order of 56 gives 0.56, and amounts that round to zero are
    // dropped. Points are a flat 10 per order. Orders paid with a member card earn points but no
    // money.
    const isMoney = assetType === '1'
    return store.orders.rows
      .filter(
        ({ userId, status, isPay }) =>
          userId === uid && (isOver ? status === 6 : isPay === '1' && status < 3),
      )
      .filter((order) => !isMoney || !isPaidWithMemberCard(order))
      .map((order) => ({
        value: isMoney ? roundMoney(order.paymentPrice * 0.01) : 10,
        order,
        rewardType: isMoney ? 12 : 14,
        detail: isMoney ? '订单返现，确认收货后到账' : '完成订单并评价后到账',
      }))
      .filter(({ value }) => value > 0)
  }
}

/** Endpoints for agents' commissions. */
export const rewardEndpoints: EndpointGroup = (api, store) => {
  const rewardsOf = createAgentRewardsLookup(store)

  // Type 0 arrives as the string "0", which is truthy, so it does filter. An empty type keeps both
  // kinds of commission.
  const filterRewards = (uid: string, { withdrawStatus = '-1', type = '' }: Query) =>
    rewardsOf(uid).filter(
      (one) =>
        (filters[withdrawStatus] ?? refuse('提现状态不支持'))(one) && (!type || String(one.type) === type),
    )
  // An empty month matches every order, because each string starts with an empty one.
  const inMonth = (some: Reward[], month = '') =>
    some.filter(({ order }) => order.createTime.startsWith(monthWithDash(month)))

  api.distribution.get('/das/reward/:who/summary', ({ user, params }) => {
    // Commissions in an undecided withdrawal count towards `total` but towards none of the other
    // three sums, so these can add up to less.
    const all = rewardsOf(requireCustomer(store, user, params.who).id)
    return {
      total: sumUncancelledRewards(all),
      withdrawed: sumRewards(all.filter(filters['11']!)),
      withdrawable: sumRewards(all.filter(isWithdrawable)),
      completable: sumRewards(all.filter(filters['0']!)),
    }
  })
  api.distribution.get('/das/reward/:who/total', ({ user, params, query }) => ({
    total: sumRewards(filterRewards(requireCustomer(store, user, params.who).id, query)),
  }))
  api.distribution.get('/das/reward/:who/summary/:month', ({ user, params, query }) => {
    const found = inMonth(filterRewards(requireCustomer(store, user, params.who).id, query), params.month)
    return { totalReward: sumRewards(found), orderCnt: new Set(found.map((one) => one.order.id)).size }
  })
  api.distribution.get('/das/reward/:who/details/:month', ({ user, params, query }) => {
    const found = inMonth(filterRewards(requireCustomer(store, user, params.who).id, query), params.month)
    return toDistributionPage(
      found.map(({ id, type, value, state, order }) => ({
        id,
        info: { uid: order.userId, name: order.userName },
        orderId: order.orderNo,
        orderTime: order.createTime,
        orderPrice: order.paymentPrice,
        orderStatus: state,
        reward: value,
        rewardType: type,
      })),
      query,
    )
  })

  const pendingOf = createUncreditedRewardsLookup(store)
  // Both steps read the same query: the lookup takes the asset and reward types, the paging takes
  // the page. Rewards from own orders arrive in table order, so they must be sorted before the
  // page is cut.
  api.distribution.get('/das/front/reward/new/details', ({ user, query }) =>
    toDistributionPage(
      pendingOf(requireCustomer(store, user).id, query)
        .map(({ order, ...one }) => ({
          ...one,
          id: order.id,
          status: query.rewardType === '2' ? states.cancelled : states.waiting,
          updatedTime: order.createTime,
        }))
        .sort((a, b) => (a.updatedTime < b.updatedTime ? 1 : -1)),
      query,
    ),
  )
  // Adds up the whole list, not just one page of it.
  api.distribution.get('/das/front/reward/new/stat', ({ user, query }) => [
    { totalNew: sumAmounts(pendingOf(requireCustomer(store, user).id, query), (one) => one.value) },
  ])
}
