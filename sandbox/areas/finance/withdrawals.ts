/*
 * Lets agents turn earned rewards into withdrawal requests and lets administrators decide on them.
 * An agent lists the withdrawable rewards, asks for the fee and sends the chosen ids; the request
 * is stored with status 0. The review then sets 1 or 2 once. Both steps read the rewards again
 * from the store, so orders that changed in between are taken into account.
 */
import type { EndpointGroup } from '../../api.ts'
import { type Query, filterAndSort } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { sumAmounts } from '../../framework/statistics.ts'
import { roundMoney } from '../../framework/values.ts'
import type { User } from '../shared/session.ts'
import { toDistributionPage } from './paging.ts'
import { createAgentRewardsLookup, isWithdrawable, sumUncancelledRewards } from './rewards.ts'
import { requireCustomer } from './team.ts'
import { withdrawalFee, feeRate } from './withdrawals.samples.ts'

interface Application {
  ids?: string[]
  uid?: string
  uname?: string
  detail?: string
  bankAccount?: string
}

interface Decision {
  id: string
  result: boolean
  memo?: string
  files?: string[]
}

/** Endpoints with which agents request withdrawals and administrators review the requests. */
export const withdrawalEndpoints: EndpointGroup = (api, store) => {
  const { withdrawals } = store
  const rewardsOf = createAgentRewardsLookup(store)
  const withdrawableRewards = (user: User | undefined) =>
    rewardsOf(requireCustomer(store, user).id).filter(isWithdrawable)

  api.distribution.get('/das/front/withdraw/request', ({ user, query }) =>
    toDistributionPage(
      withdrawableRewards(user).map(({ id, value, order }) => ({
        id,
        value,
        orderId: order.orderNo,
        orderUid: order.userId,
        orderUname: order.userName,
        detail: order.listOrderItem[0]?.spuName ?? '',
      })),
      query,
    ),
  )
  api.distribution.get('/das/front/withdraw/fee/:asset/:amount', ({ params: { amount } }) => {
    // For an amount of 100, the fee is 7 and `finalResult` is 93. The returned `fee` is the rate,
    // not the amount.
    const value = Number(amount)
    return { finalResult: roundMoney(value - withdrawalFee(value)), fee: feeRate }
  })
  api.distribution.post<Application>('/das/front/withdraw/request', ({ user, body }) => {
    const { ids = [], uname = '', detail = '', bankAccount = '' } = body
    if (!ids.length) refuse('请选择要提现的收益')
    if (!bankAccount) refuse('提现账户不能为空')
    const incomes = withdrawableRewards(user).filter((one) => ids.includes(one.id))
    // Fewer matches than distinct ids means that at least one reward isn't withdrawable for this
    // user. The set keeps an id that was sent twice from causing a refusal: two equal ids and one
    // match give 1 < 1.
    if (incomes.length < new Set(ids).size) refuse('所选收益已申请提现，请勿重复提交')
    // The value is summed from the rewards found here, not taken from the request body.
    const value = sumAmounts(incomes, (one) => one.value)
    withdrawals.add({
      ...{ ids, uname, detail, bankAccount, value },
      uid: requireCustomer(store, user).id,
      fee: withdrawalFee(value),
      status: 0,
      files: [],
      approveMemo: '',
    })
  })

  // Sorting happens on the stored rows, before `createTime` is renamed to the `createdTime` that
  // the response uses. What is left of the query after `status` only controls the paging.
  const listRequests = ({ status = '', ...page }: Query, uid = '') =>
    toDistributionPage(
      filterAndSort(withdrawals.rows, { status, uid, descs: 'create_time' }).map(
        ({ createTime: createdTime, ...one }) => ({ ...one, createdTime }),
      ),
      page,
    )
  api.distribution.get('/das/front/withdraw/requests/:uid', ({ params, query }) =>
    listRequests(query, params.uid),
  )

  const requireReviewer = (user: User | undefined) =>
    void (user?.type === '1' || refuse('没有审核提现的权限'))
  api.distribution.get('/das/admin/withdraw/requests', ({ user, query }) => {
    requireReviewer(user)
    return listRequests(query)
  })
  api.distribution.post<Decision>('/das/admin/withdraw/approve', ({ user, body }) => {
    requireReviewer(user)
    const { id, result, memo: approveMemo = '', files = [] } = body
    const { ids, uid, value } = withdrawals.get(id)
    // The rewards are added up again at review time. If a request for 30 + 20 has lost the 20
    // since, 30 is less than 50 and approval is refused, but rejecting still works.
    const isEarned = sumUncancelledRewards(rewardsOf(uid).filter((one) => ids.includes(one.id))) >= value
    if (result && !isEarned) refuse('申请中有订单已退款，请驳回')
    // The change depends on status 0, so a request that was already decided keeps its first
    // result.
    withdrawals.changeIf(id, { status: 0 }, { status: result ? 1 : 2, approveMemo, files }, '该申请已审核')
  })
}
