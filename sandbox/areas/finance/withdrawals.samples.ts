import { total } from '../../frame/figures.ts'
import { daysAgo, idsOf, pick, picture, yuan } from '../../frame/values.ts'
import type { Store } from '../../store.ts'
import { createEarnings, isComplete } from './earnings.ts'

/** The service keeps so much of each payment. */
export const feeRate = 0.07
export const feeOf = (value: number) => yuan(value * feeRate)

const [waiting, paid, refused] = [0, 1, 2]

/** The first agents have asked for what they had earned some time ago: it was paid, refused or is waiting. */
export function sampleWithdrawals({ customers, orders }: Pick<Store, 'customers' | 'orders'>) {
  const id = idsOf('withdrawrequest')
  const earningsOf = createEarnings({ customers, orders })
  return customers.rows.slice(0, 7).flatMap((agent, at) => {
    const old = earningsOf(agent.id)
      .filter(({ order }) => isComplete(order) && order.createTime < daysAgo(12, 0))
      .reverse()
    return [paid, refused, waiting]
      .map((status, step) => {
        const incomes = old.slice(2 * step, 2 * step + 2)
        const value = total(incomes, (one) => one.value)
        const createTime = daysAgo(9 - 3 * step, (at + 1) / 9)
        return {
          id: id(),
          ids: incomes.map((one) => one.id),
          uid: agent.id,
          uname: agent.nickName,
          value,
          fee: feeOf(value),
          bankAccount: `${pick(['招商银行', '中国建设银行', '苏州银行'], at)} (62148551${20260000 + 131 * at})`,
          detail: step ? '' : '每月提现一次，请尽快处理',
          status,
          files: status === paid ? [picture('voucher')] : ([] as string[]),
          approveMemo: status === refused ? '户名与实名信息不一致，请核对后重新申请' : '',
          createTime,
          updateTime: status === waiting ? '' : daysAgo(8 - 3 * step, (at + 1) / 9),
        }
      })
      .filter(({ ids }) => ids.length)
  })
}
