import { watch } from 'vue'
import { tryQuietly } from '@/components/requests/lostAnswers'
import { useIsPageVisible } from '@/platform/router'
import { doQuery } from './api/payment'

/**
 * Regularly checks whether orders have been paid while the page is visible. Continues after connection errors, because customers
 * can pay while the counter is offline.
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
