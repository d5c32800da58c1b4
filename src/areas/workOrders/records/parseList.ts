import { parseJsonWithLongIds } from '@/common/json'

/** A list from the back end for work orders: an array, a JSON text, or a text separated by commas. */
export type SerializedList<Entry> = readonly Entry[] | string | null

/** Parses a list from the back end and removes empty entries. */
export function parseList<Entry = string>(list: SerializedList<Entry> | undefined): Entry[] {
  const entries =
    typeof list !== 'string' ? list : list.startsWith('[') ? parseJsonWithLongIds(list) : list.split(',')
  return Array.isArray(entries) ? entries.filter(Boolean) : []
}
