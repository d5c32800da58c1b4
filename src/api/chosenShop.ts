import { currentShop } from '@/store/records'
import type { CurrentShop } from '@/store/records'
import { Refused } from './reply'

/** The shop that a page is about. The dashboard of a whole tenant, "-1", is none. */
export function chosenShop(id: string | undefined): string {
  if (!id || id === '-1') throw new Refused('请先选择门店')
  return id
}

/** Whether it stands for a whole tenant, or for several shops of an agent. */
export const isDashboard = ({ id, ids = id }: CurrentShop): boolean => id === '-1' || ids !== id

/** The one shop that the user works in: whatever is new belongs to it, and every sale. A dashboard of several is none. */
export function currentShopId(): string {
  const shop = currentShop()
  return chosenShop(isDashboard(shop) ? undefined : shop.id)
}

/** Where a record is saved: a stored one stays in its shop, whichever is worked in now. */
export const shopOf = ({ id, shopId }: { id?: string; shopId?: string }): string | undefined =>
  id ? shopId : currentShopId()
