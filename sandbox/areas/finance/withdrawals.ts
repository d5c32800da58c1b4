import type { Part } from '../../app.ts'
import { total } from '../../frame/figures.ts'
import { refuse } from '../../frame/refusal.ts'
import { type Query, select } from '../../frame/rows.ts'
import { roundMoney } from '../../frame/values.ts'
import type { User } from '../shared/session.ts'
import { pageOf } from './pages.ts'
import { createRewards, isOffered, sumKept } from './rewards.ts'
import { subjectOf } from './team.ts'
import { feeOf, feeRate } from './withdrawals.samples.ts'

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

/** Agents ask for their earnings, and whoever runs the shops pays them out. */
export const withdrawals: Part = (api, store) => {
  const { withdrawals } = store
  const rewardsOf = createRewards(store)
  const offeredTo = (user: User | undefined) => rewardsOf(subjectOf(store, user).id).filter(isOffered)

  api.distribution.get('/das/front/withdraw/request', ({ user, query }) =>
    pageOf(
      offeredTo(user).map(({ id, value, order }) => ({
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
    const value = Number(amount)
    return { finalResult: roundMoney(value - feeOf(value)), fee: feeRate }
  })
  api.distribution.post<Application>('/das/front/withdraw/request', ({ user, body }) => {
    const { ids = [], uname = '', detail = '', bankAccount = '' } = body
    if (!ids.length) refuse('请选择要提现的收益')
    if (!bankAccount) refuse('提现账户不能为空')
    const incomes = offeredTo(user).filter((one) => ids.includes(one.id))
    if (incomes.length < new Set(ids).size) refuse('所选收益已申请提现，请勿重复提交')
    const value = total(incomes, (one) => one.value)
    withdrawals.add({
      ...{ ids, uname, detail, bankAccount, value },
      uid: subjectOf(store, user).id,
      fee: feeOf(value),
      status: 0,
      files: [],
      approveMemo: '',
    })
  })

  const listed = ({ status = '', ...page }: Query, uid = '') =>
    pageOf(
      select(withdrawals.rows, { status, uid, descs: 'create_time' }).map(
        ({ createTime: createdTime, ...one }) => ({ ...one, createdTime }),
      ),
      page,
    )
  api.distribution.get('/das/front/withdraw/requests/:uid', ({ params, query }) => listed(query, params.uid))

  const needOffice = (user: User | undefined) => void (user?.type === '1' || refuse('没有审核提现的权限'))
  api.distribution.get('/das/admin/withdraw/requests', ({ user, query }) => {
    needOffice(user)
    return listed(query)
  })
  api.distribution.post<Decision>('/das/admin/withdraw/approve', ({ user, body }) => {
    needOffice(user)
    const { id, result, memo: approveMemo = '', files = [] } = body
    const { ids, uid, value } = withdrawals.get(id)
    const isEarned = sumKept(rewardsOf(uid).filter((one) => ids.includes(one.id))) >= value
    if (result && !isEarned) refuse('申请中有订单已退款，请驳回')
    withdrawals.step(id, { status: 0 }, { status: result ? 1 : 2, approveMemo, files }, '该申请已审核')
  })
}
