import type { Query } from '@/common/query'
import type { CurrentShop } from '@/store/records'

/** A charging site. A shop of that trade is its own. */
export interface Site {
  id: string
  name: string
}

/** What the board of a site is opened with. It stands in the address, so nothing else of the shop goes along. */
export const siteQuery = ({ id, name }: CurrentShop) => ({ id, name })

/** The site that its board was opened for; nothing if the address doesn't say. */
export const siteIn = ({ id, name = '' }: Query): Site | undefined => (id ? { id, name } : undefined)
