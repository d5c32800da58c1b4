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
 * Takes back what was billed. Its goods and its money must not go back twice, so the order is asked first: a record that was
 * handed over grows old. Where the back end won't tell of the order, it still decides about its cancellation.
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

/** The button that cancels a record, wherever it stands. */
export const useBillingCancel = (onCancelled: () => void) =>
  useAction(async (record: BillingRecord) => {
    if (!(await confirm(`${describeBilling(record)}\n是否确定要取消订单？`, '取消订单'))) return
    await cancelBilling(record)
    toast('取消成功')
    onCancelled()
  })
