import { shallowRef } from 'vue'
import { currentShopId } from '@/api/chosenShop'
import { usePagedList } from '@/components/requests/usePagedList'
import { associcationList } from './api/associations'
import type { AssociationStatus } from './records/association'

type Side = 'shopId' | 'passiveShopId'

/** The shop's applications and joint shops, one state at a time: its own with `shopId`, those of others with `passiveShopId`. */
export function useShopAssociationList(
  side: Side,
  initialStatus: AssociationStatus,
  { refreshOnShow = false } = {},
) {
  const status = shallowRef(initialStatus)
  const list = usePagedList({
    load: (params) => associcationList({ ...params, [side]: currentShopId() }),
    filter: () => ({ status: status.value }),
    size: 20,
    reloadOn: status,
    refreshOnShow,
  })
  return { status, list }
}
