import { shallowRef } from 'vue'
import { usePagedList } from '@/components/usePagedList'
import { currentShop } from '@/store/records'
import { associcationList } from './api/associations'
import type { AssociationStatus } from './records/association'

type Side = 'shopId' | 'passiveShopId'

/** The shop's applications and joint shops, one state at a time: its own with `shopId`, those of others with `passiveShopId`. */
export function useAssociations(side: Side, first: AssociationStatus, refreshOnShow = false) {
  const status = shallowRef(first)
  const list = usePagedList({
    // Whoever has not chosen a shop has none.
    load: async (asked) => (asked[side] ? associcationList(asked) : { data: [] }),
    filter: (): { [Name in Side]?: string } & { status: AssociationStatus } => ({
      [side]: currentShop().id,
      status: status.value,
    }),
    size: 20,
    reloadOn: status,
    refreshOnShow,
  })
  return { status, list }
}
