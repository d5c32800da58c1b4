import { shallowRef } from 'vue'
import { requireSingleShopId } from '@/api/chosenShop'
import { usePagedList } from '@/components/requests/usePagedList'
import { associcationList } from './api/associations'
import type { AssociationStatus } from './records/association'

type Side = 'shopId' | 'passiveShopId'

/**
 * List of the shops with which the user's shop has agreed to accept each other's cards, and of applications for such agreements.
 * `side` "shopId": applications sent by the shop, "passiveShopId": received by the shop.
 */
export function useShopAssociationList(
  side: Side,
  initialStatus: AssociationStatus,
  { refreshOnShow = false } = {},
) {
  const status = shallowRef(initialStatus)
  const list = usePagedList({
    load: (params) => associcationList({ ...params, [side]: requireSingleShopId() }),
    filter: () => ({ status: status.value }),
    size: 20,
    reloadOn: status,
    refreshOnShow,
  })
  return { status, list }
}
