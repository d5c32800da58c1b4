import { is } from '@/common/codes'
import { config, isAppOf, isUserOf } from '@/config'
import type { CurrentShop } from '@/store/records'
import { isKind } from '@/store/service'
import type { SysUser } from '@/store/service'
import DefaultPage from './DefaultPage.vue'
import IotData from './IotData.vue'
import NoShopPage from './NoShopPage.vue'
import ShiFu from './ShiFu.vue'
import StorefrontPage from './StorefrontPage.vue'
import Tarvelox from './Tarvelox.vue'
import Teacher from './Teacher.vue'

/**
 * The workbench that suits the user and the shop that he works on; some have none. The shop may still be to come, unless
 * `isWithoutShop` says that it won't.
 */
export function variantFor(user: SysUser, shop: CurrentShop, isWithoutShop: boolean) {
  if (is(shop.shopIndustry, 6, 7)) return IotData
  if (isAppOf('leaseTenantId')) return undefined
  if (isKind(user, 'worker')) return ShiFu
  if (isKind(user, 'lecturer')) return Teacher
  const isCatering = isUserOf('productTenantId', user)
  if (!config.isShow && !isCatering) return undefined
  if (isWithoutShop) return NoShopPage
  if (isCatering) return Tarvelox
  return isUserOf('storefrontTenantId', user) ? StorefrontPage : DefaultPage
}
