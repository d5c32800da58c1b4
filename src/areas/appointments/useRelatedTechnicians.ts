import { currentShopId } from '@/api/chosenShop'
import { usePagedList } from '@/components/requests/usePagedList'
import type { cooperateTechnician } from './api/technicians'

/** The technicians to whom the shop stands in one way. */
export const useRelatedTechnicians = (load: typeof cooperateTechnician) =>
  usePagedList({
    load: async (page) => load({ shop_id: currentShopId(), ...page }),
    key: 'appoint_id',
  })
