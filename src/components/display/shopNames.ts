import { shallowReactive } from 'vue'
import { getObj } from '@/api/shopInfo'
import { tryQuietly } from '../requests/lostAnswers'

const names = shallowReactive(new Map<string, string>())

/** Returns a shop's name, or an empty text until the name has loaded. */
export const loadedShopName = (id: string): string => names.get(id) ?? ''

/** Loads a shop's name, because most records only contain the shop's id. Does nothing if the name is already known. */
export async function loadShopName(id: string): Promise<void> {
  if (names.has(id)) return
  names.set(id, '')
  const { name } = (await tryQuietly(() => getObj(id)))?.data ?? {}
  if (name) names.set(id, name)
  else names.delete(id)
}
