import { readJson } from '@/common/json'

/** A list as this service hands it over: as one, or as the text that it was sent as, which is JSON or joined by commas. */
export type Listed<Entry> = readonly Entry[] | string | null

/** What stands in it. Nobody wants to see the empty entries that forms leave behind. */
export function listIn<Entry = string>(list: Listed<Entry> | undefined): Entry[] {
  const entries = typeof list !== 'string' ? list : list.startsWith('[') ? readJson(list) : list.split(',')
  return Array.isArray(entries) ? entries.filter(Boolean) : []
}
