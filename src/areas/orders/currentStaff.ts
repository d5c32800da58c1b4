import { computed } from 'vue'
import { isUserOf } from '@/config'
import { hasPermission } from '@/store/globalData'
import { getUser, isUserOfKind } from '@/store/service'
import type { Staff } from './records/orderButtons'

/** Tenant, role and permission of the user, which decide what the user can do with orders. */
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
