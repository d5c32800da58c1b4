import { readJson } from '@/common/json'

/** Milliseconds after which a server is asked again that has answered with an error: the browser gives up on it. */
const PAUSE = 5000

/** Hears what a server sends whenever it has something new, and comes back by itself after a gap, of which `cut` tells. */
export function listen<Event>(url: string, hear: (event: Event) => void, cut = () => {}): () => void {
  let source: EventSource
  let again: ReturnType<typeof setTimeout> | undefined
  function start() {
    source = new EventSource(url)
    source.onmessage = ({ data }) => hear(readJson(String(data)) as Event)
    source.onerror = () => {
      if (source.readyState === EventSource.CLOSED) again = setTimeout(start, PAUSE)
      cut()
    }
  }
  start()
  return () => {
    clearTimeout(again)
    source.close()
  }
}
