import { onScopeDispose, shallowRef } from 'vue'
import { quietly } from '@/api/ask'
import { Failure } from '@/platform/failure'
import { useShown } from '@/platform/router'
import { doQuery } from './api/payment'

/**
 * Asks whether an order has been paid, until it is: one at a time, and only while the page is on top. A lost connection
 * ends nothing, for customers pay without the counter's.
 */
export function usePoll(pause: number, done: (outTradeNo: string) => void) {
  const shown = useShown()
  /** The order that is asked about, until `stop`. */
  const asked = shallowRef('')
  let timer: ReturnType<typeof setTimeout> | undefined

  async function ask(outTradeNo: string) {
    const isPaid = shown.value && (await quietly(() => doQuery(outTradeNo)).catch(unanswered))?.data === true
    // Meanwhile it may be about another order.
    if (asked.value !== outTradeNo) return
    if (isPaid) done(outTradeNo)
    else timer = setTimeout(ask, pause, outTradeNo)
  }

  function start(outTradeNo: string) {
    if (asked.value === outTradeNo) return
    stop()
    asked.value = outTradeNo
    void ask(outTradeNo)
  }

  function stop() {
    clearTimeout(timer)
    asked.value = ''
  }

  onScopeDispose(stop)
  return { asked, start, stop }
}

function unanswered(error: unknown): undefined {
  if (!(error instanceof Failure)) throw error
}
