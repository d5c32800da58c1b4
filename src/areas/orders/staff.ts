import { computed } from 'vue'
import { isUserOf } from '@/config'
import { may } from '@/store/globalData'
import { getUser, isKind } from '@/store/service'
import type { Staff } from './records/orderButtons'

/** Who works on the orders now. */
export const staff = computed((): Staff => {
  const user = getUser()
  return {
    tenant: isUserOf('cateringTenantId', user)
      ? 'catering'
      : isUserOf('acceptFirstTenantId', user)
        ? 'acceptFirst'
        : 'other',
    isShopkeeper: isKind(user, 'shopkeeper'),
    mayEdit: may('mall:orderinfo:edit'),
  }
})
