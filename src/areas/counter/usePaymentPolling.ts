import { watch } from 'vue'
import { tryQuietly } from '@/components/requests/lostAnswers'
import { useIsPageVisible } from '@/platform/router'
import { doQuery } from './api/payment'

/**
 * Asks whether orders have been paid, one after the other, while the page is on top. A lost connection ends nothing, for
 * customers pay without the counter's.
 */
export function usePaymentPolling(
  interval: number,
  orderNumbers: () => readonly string[],
  onPaid: (outTradeNo: string) => void,
) {
  const shown = useIsPageVisible()

  function startPolling(isOn: boolean, _: unknown, onCleanup: (end: () => void) => void) {
    if (!isOn) return
    let hasEnded = false
    let timer: ReturnType<typeof setTimeout> | undefined
    onCleanup(() => {
      hasEnded = true
      clearTimeout(timer)
    })
    async function checkOrders() {
      for (const outTradeNo of orderNumbers()) {
        const reply = await tryQuietly(() => doQuery(outTradeNo))
        if (hasEnded) return
        if (reply?.data === true) onPaid(outTradeNo)
      }
      timer = setTimeout(checkOrders, interval)
    }
    void checkOrders()
  }
  watch(() => shown.value && orderNumbers().length > 0, startPolling, { immediate: true })
}
