import { quietly } from '@/api/ask'
import { taken } from '@/api/reply'
import { getObj } from '@/areas/orders/api/orders'
import { isCancelled } from '@/areas/orders/records/orderInfo'
import { arrives } from '@/components/asking/lostAnswers'
import { useAction } from '@/components/asking/useAction'
import { confirm, toast } from '@/platform/dialogs'
import { recordCancel } from './api/orderRecords'
import { cancellationOf } from './records/billing'
import type { BillingRecord } from './records/billing'

/**
 * Takes back what was billed. Its goods and its money must not go back twice, so the order is asked first: an earlier answer
 * may have been lost, and a record that was handed over grows old.
 */
function cancelBilling(record: BillingRecord) {
  const isDone = async () => {
    const order = await taken(getObj(record.orderId))
    return Boolean(order && isCancelled(order))
  }
  const send = () => taken(quietly(() => recordCancel(cancellationOf(record))))
  return arrives(async () => (await isDone()) || send(), isDone)
}

/** The button that cancels a record, wherever it stands. */
export const useBillingCancel = (done: () => void) =>
  useAction(async (record: BillingRecord) => {
    if (!(await confirm('是否确定要取消订单？', '取消订单'))) return
    await cancelBilling(record)
    toast('取消成功')
    done()
  })
