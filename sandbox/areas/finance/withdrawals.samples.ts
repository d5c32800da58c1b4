/*
 * Builds withdrawal requests from the older earnings of sample agents, so that the sample data
 * shows the possible review results. An agent's completed orders are cut into pairs of earnings,
 * and a pair becomes one request with its sum, fee and status. The fee function and rate are
 * exported because the live endpoints charge the same fee.
 */
import { sumAmounts } from '../../framework/statistics.ts'
import {
  timeDaysAgo,
  sampleIdGenerator,
  pickCyclic,
  samplePicturePath,
  roundMoney,
} from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import { createAgentEarningsLookup, isCompletedOrder } from './earnings.ts'

/** Fee for a withdrawal, as a fraction of the amount. */
export const feeRate = 0.07
/**
 * With the rate of 0.07, a withdrawal of 200 costs 14.
 */
export const withdrawalFee = (value: number): number => roundMoney(value * feeRate)

/**
 * These numbers are stored as `status`. The review endpoint relies on them: it changes requests
 * with 0 and writes 1 or 2.
 */
const [waiting, paid, refused] = [0, 1, 2]

/** Creates names, identity card numbers and bank cards for some of the sample agents. */
export const agentsWithBankCard = ({ customers }: Pick<Store, 'customers'>) =>
  customers.rows.slice(0, 7).map(({ id, nickName }, at) => ({
    id,
    realName: nickName,
    idCard: `3205011985${String(at + 1).padStart(2, '0')}1200${at}X`,
    belongBank: pickCyclic(['招商银行', '中国建设银行', '苏州银行'], at),
    cardNum: `62148551${20260000 + 131 * at}`,
    openAccountPlace: '苏州姑苏支行',
  }))

/** Creates up to three withdrawal requests per agent: one paid, one refused and one pending. */
export function sampleWithdrawals({ customers, orders }: Pick<Store, 'customers' | 'orders'>) {
  const id = sampleIdGenerator('withdrawrequest')
  const earningsOf = createAgentEarningsLookup({ customers, orders })
  return agentsWithBankCard({ customers }).flatMap((agent, at) => {
    const old = earningsOf(agent.id)
      .filter(({ order }) => isCompletedOrder(order) && order.createTime < timeDaysAgo(12, 0))
      .reverse()
    return [paid, refused, waiting]
      .map((status, step) => {
        // Steps 0, 1 and 2 take the earnings 0–1, 2–3 and 4–5, so none is in two requests. An
        // agent with three earnings gets a paid request for two and a refused one for one; the
        // empty third request is filtered out below.
        const incomes = old.slice(2 * step, 2 * step + 2)
        const value = sumAmounts(incomes, (one) => one.value)
        // The requests date from about 9, 6 and 3 days ago, after the orders, which are older than
        // 12 days.
        const createTime = timeDaysAgo(9 - 3 * step, (at + 1) / 9)
        return {
          id: id(),
          ids: incomes.map((one) => one.id),
          uid: agent.id,
          uname: agent.realName,
          value,
          fee: withdrawalFee(value),
          bankAccount: `${agent.belongBank} (${agent.cardNum})`,
          detail: step ? '' : '每月提现一次，请尽快处理',
          status,
          files: status === paid ? [samplePicturePath('voucher')] : ([] as string[]),
          approveMemo: status === refused ? '户名与实名信息不一致，请核对后重新申请' : '',
          createTime,
        }
      })
      .filter(({ ids }) => ids.length)
  })
}
