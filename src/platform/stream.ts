import { readJson } from '@/common/json'

/** Hears what a server sends whenever it has something new, and comes back by itself after a gap. */
export function listen<Event>(url: string, hear: (event: Event) => void): () => void {
  const source = new EventSource(url)
  source.onmessage = ({ data }) => hear(readJson(String(data)) as Event)
  return () => source.close()
}
