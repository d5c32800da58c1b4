import { currentShop } from '@/store/records'
import { Refused } from './reply'

/** The shop that a page is about. The dashboard of a whole tenant, "-1", is none. */
export function chosenShop(id: string | undefined): string {
  if (!id || id === '-1') throw new Refused('请先选择门店')
  return id
}

/** For pages about the shop that the user works on. */
export const currentShopId = () => chosenShop(currentShop().id)
