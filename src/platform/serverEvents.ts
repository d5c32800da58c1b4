import { parseJsonWithLongIds } from '@/common/json'

/**
 * Receives events from a server over an open connection. Reconnects automatically if the connection is lost, but not if the
 * server refuses the connection. Returns a function that closes the connection.
 */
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
