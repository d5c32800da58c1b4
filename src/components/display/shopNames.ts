import { shallowReactive } from 'vue'
import { getObj } from '@/api/shopInfo'
import { tryQuietly } from '../requests/lostAnswers'

const names = shallowReactive(new Map<string, string>())

/** What a shop is called, as soon as that is known. */
export const loadedShopName = (id: string): string => names.get(id) ?? ''

/** Asks for it once. Most records name their shop by its id alone. */
export async function loadShopName(id: string): Promise<void> {
  if (names.has(id)) return
  names.set(id, '')
  const { name } = (await tryQuietly(() => getObj(id)))?.data ?? {}
  if (name) names.set(id, name)
  else names.delete(id)
}
