import { is } from '@/common/codes'
import { config, isAppOf, isUserOf } from '@/config'
import type { StoredShop } from '@/store/records'
import { isUserOfKind } from '@/store/service'
import type { SysUser } from '@/store/service'
import CateringWorkbench from './CateringWorkbench.vue'
import ChargingSiteWorkbench from './ChargingSiteWorkbench.vue'
import DefaultWorkbench from './DefaultWorkbench.vue'
import NoShopWorkbench from './NoShopWorkbench.vue'
import ServiceWorkerWorkbench from './ServiceWorkerWorkbench.vue'
import StorefrontWorkbench from './StorefrontWorkbench.vue'
import TeacherWorkbench from './TeacherWorkbench.vue'

/**
 * Returns the workbench component for the user and the current shop, or undefined if there isn't one. `isWithoutShop`: the user
 * has no shop. If it is false, the shop may still be loading.
 */
export function workbenchComponentFor(user: SysUser, shop: StoredShop, isWithoutShop: boolean) {
  if (is(shop.shopIndustry, 6, 7)) return ChargingSiteWorkbench
  if (isAppOf('leaseTenantId')) return undefined
  if (isUserOfKind(user, 'worker')) return ServiceWorkerWorkbench
  if (isUserOfKind(user, 'lecturer')) return TeacherWorkbench
  const isCatering = isUserOf('productTenantId', user)
  if (!config.isShow && !isCatering) return undefined
  if (isWithoutShop) return NoShopWorkbench
  if (isCatering) return CateringWorkbench
  return isUserOf('storefrontTenantId', user) ? StorefrontWorkbench : DefaultWorkbench
}
