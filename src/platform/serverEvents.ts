import { parseJsonWithLongIds } from '@/common/json'

/** Hears what a server sends whenever it has something new, and comes back by itself after a gap, unless the server refuses. */
export function listenToServerEvents<Event>(
  url: string,
  onMessage: (event: Event) => void,
  onRefused: () => void,
): () => void {
  const source = new EventSource(url)
  source.onmessage = ({ data }) => onMessage(parseJsonWithLongIds(String(data)) as Event)
  source.onerror = () => void (source.readyState === EventSource.CLOSED && onRefused())
  return () => source.close()
}
