import { parseJsonWithLongIds } from '@/common/json'

/** A list as this service hands it over: as one, or as the text that it was sent as, which is JSON or joined by commas. */
export type SerializedList<Entry> = readonly Entry[] | string | null

/** What stands in it. Nobody wants to see the empty entries that forms leave behind. */
export function parseList<Entry = string>(list: SerializedList<Entry> | undefined): Entry[] {
  const entries =
    typeof list !== 'string' ? list : list.startsWith('[') ? parseJsonWithLongIds(list) : list.split(',')
  return Array.isArray(entries) ? entries.filter(Boolean) : []
}
