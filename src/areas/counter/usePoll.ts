import { watch } from 'vue'
import { tryQuietly } from '@/components/requests/lostAnswers'
import { useShown } from '@/platform/router'
import { doQuery } from './api/payment'

/**
 * Asks whether orders have been paid, one after the other, while the page is on top. A lost connection ends nothing, for
 * customers pay without the counter's.
 */
export function usePoll(pause: number, awaited: () => readonly string[], done: (outTradeNo: string) => void) {
  const shown = useShown()

  function begin(isOn: boolean, _: unknown, onCleanup: (end: () => void) => void) {
    if (!isOn) return
    let hasEnded = false
    let timer: ReturnType<typeof setTimeout> | undefined
    onCleanup(() => {
      hasEnded = true
      clearTimeout(timer)
    })
    async function ask() {
      for (const outTradeNo of awaited()) {
        const reply = await tryQuietly(() => doQuery(outTradeNo))
        if (hasEnded) return
        if (reply?.data === true) done(outTradeNo)
      }
      timer = setTimeout(ask, pause)
    }
    void ask()
  }
  watch(() => shown.value && awaited().length > 0, begin, { immediate: true })
}
