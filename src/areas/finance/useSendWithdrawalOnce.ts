import { ReplyError } from '@/api/reply'
import { runWithoutErrorMessages } from '@/api/requestContext'
import { accSub } from '@/common/amounts'
import { tryQuietly, createSendOnce } from '@/components/requests/lostAnswers'
import { createEventChannel } from '@/platform/events'
import { consumerAccount } from '@/store/records'
import { getWholeWithdrawHistory, getWithdrawableTotal, requestWithdrawal } from './api/withdrawals'

/** Emitted after the user has requested a withdrawal. */
export const withdrawalRequested = createEventChannel()

type Withdrawal = Parameters<typeof requestWithdrawal>[0]

/**
 * Returns a function that requests a withdrawal of this amount only once. If the response gets lost, the user's withdrawal
 * history shows whether the request was saved.
 */
export function useSendWithdrawalOnce(amount: string): (withdrawal: Withdrawal) => Promise<void | undefined> {
  const read = () => getWholeWithdrawHistory(consumerAccount().id ?? '')
  const known = tryQuietly(read)
  const sendOnce = createSendOnce()

  async function hasArrived() {
    const [before, now] = [await known, await read()]
    if (!before) throw new ReplyError('还不能确认上次提交的结果，请先核对提现记录')
    return now.some(({ id, value }) => !before.some((one) => one.id === id) && accSub(value, amount) === 0)
  }

  /** Sends the request if the whole amount can still be withdrawn. */
  async function send(withdrawal: Withdrawal) {
    const total = await tryQuietly(() => getWithdrawableTotal(withdrawal.ids))
    if (total !== undefined && accSub(total, amount) !== 0)
      throw new ReplyError('所选收益已有变化，请返回重新选择')
    await runWithoutErrorMessages(() => requestWithdrawal(withdrawal))
  }

  return (withdrawal: Withdrawal) =>
    sendOnce('withdrawal', () => send(withdrawal), hasArrived, {
      content: withdrawal,
      loadingText: '申请中~',
    })
}
