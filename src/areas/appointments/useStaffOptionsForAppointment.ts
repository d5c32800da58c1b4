import { unwrap } from '@/api/reply'
import { is } from '@/common/codes'
import { choiceRows } from '@/components/requests/useChoices'
import { useRecord } from '@/components/requests/useRecord'
import { adminGetShopStaff } from './api/writeOff'

interface ServedOrder {
  shopId?: string
  shop_id?: string
  shopStaffId?: string | null
  shopStaff?: string | null
}

/** Loads the workers who could have served the customer: first the booked worker, then the shop's other bookable workers. */
export function useStaffOptionsForAppointment(order: () => ServedOrder | undefined) {
  async function load({ shopId, shop_id, shopStaffId, shopStaff }: ServedOrder) {
    const all = choiceRows(await unwrap(adminGetShopStaff({ shopId: shop_id || shopId || '' })))
    const others = all.filter(({ staffId }) => !is(staffId, shopStaffId ?? ''))
    return { data: shopStaffId ? [{ staffId: shopStaffId, staffName: shopStaff ?? '' }, ...others] : others }
  }
  return useRecord(
    () => {
      const served = order()
      return served && load(served)
    },
    { reloadOn: order },
  )
}
