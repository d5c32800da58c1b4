import { computed } from 'vue'
import { isUserOf } from '@/config'
import { hasPermission } from '@/store/globalData'
import { getUser, isUserOfKind } from '@/store/service'
import type { Staff } from './records/orderButtons'

/** Who works on the orders now. */
export const currentStaff = computed((): Staff => {
  const user = getUser()
  return {
    tenant: isUserOf('cateringTenantId', user)
      ? 'catering'
      : isUserOf('acceptFirstTenantId', user)
        ? 'acceptFirst'
        : 'other',
    isShopkeeper: isUserOfKind(user, 'shopkeeper'),
    mayEdit: hasPermission('mall:orderinfo:edit'),
  }
})
