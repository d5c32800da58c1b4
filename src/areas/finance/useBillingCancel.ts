import { unwrap } from '@/api/reply'
import { runWithoutErrorMessages } from '@/api/requestContext'
import { getObj } from '@/areas/orders/api/orders'
import { isCancelled } from '@/areas/orders/records/orderInfo'
import { tryQuietly, createSendOnce } from '@/components/requests/lostAnswers'
import { useAction } from '@/components/requests/useAction'
import { confirm, toast } from '@/platform/dialogs'
import { recordCancel } from './api/orderRecords'
import { describeBilling, toBillingCancellation } from './records/billing'
import type { BillingRecord } from './records/billing'

const sendOnce = createSendOnce()

/**
 * Cancels a billing record. First checks whether the order is already cancelled, so that goods and money aren't returned twice.
 * If this check fails, the request is sent anyway, and the back end decides whether to cancel.
 */
function cancelBilling(record: BillingRecord) {
  const isDone = async () => {
    const order = await unwrap(getObj(record.orderId))
    return Boolean(order && isCancelled(order))
  }
  const send = async () =>
    (await tryQuietly(isDone)) ||
    unwrap(runWithoutErrorMessages(() => recordCancel(toBillingCancellation(record))))
  return sendOnce(record.orderId, send, isDone)
}

/** Returns an action that asks for confirmation and then cancels a billing record. */
export const useBillingCancel = (onCancelled: () => void) =>
  useAction(async (record: BillingRecord) => {
    if (!(await confirm(`${describeBilling(record)}\n是否确定要取消订单？`, '取消订单'))) return
    await cancelBilling(record)
    toast('取消成功')
    onCancelled()
  })
