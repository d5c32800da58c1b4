import { jsonParam } from '@/common/query'
import type { Query } from '@/common/query'
import type { CurrentShop } from '@/store/records'

/** A charging site. A shop of that trade is its own. */
export interface Site {
  id: string
  name: string
}

/** What the board of a site is opened with. It stands in the address, so nothing else of the shop goes along. */
export const siteQuery = ({ id, name }: CurrentShop) => ({ shop: { id, name } })

/** The site that its board was opened for; nothing if the address doesn't say. */
export function siteIn({ shop }: Query): Site | undefined {
  const { id, name = '' } = jsonParam<Partial<Site> | null>(shop) ?? {}
  return id ? { id, name } : undefined
}
