import { requireSingleShopId } from '@/api/chosenShop'
import { usePagedList } from '@/components/requests/usePagedList'
import type { cooperateTechnician } from './api/technicians'

/** Loads technicians who have a certain relation to the shop, e.g. its partners or its blacklist. */
export const useRelatedTechnicians = (load: typeof cooperateTechnician) =>
  usePagedList({
    load: async (page) => load({ shop_id: requireSingleShopId(), ...page }),
    key: 'appoint_id',
  })
