import { is } from '@/common/codes'
import { isKind } from '@/store/service'
import { config, isAppOf, isUserOf } from '@/config'
import type { CurrentShop } from '@/store/records'
import type { SysUser } from '@/store/service'
import DefaultPage from './DefaultPage.vue'
import IotData from './IotData.vue'
import ShiFu from './ShiFu.vue'
import StorefrontPage from './StorefrontPage.vue'
import Tarvelox from './Tarvelox.vue'
import Teacher from './Teacher.vue'

/** The workbench that suits the user and the shop that he works on; some have none. */
export function variantFor(user: SysUser, shop: CurrentShop) {
  if (is(shop.shopIndustry, 6, 7)) return IotData
  if (isAppOf('leaseTenantId')) return undefined
  if (isKind(user, 'worker')) return ShiFu
  if (isKind(user, 'lecturer')) return Teacher
  if (isUserOf('productTenantId', user)) return Tarvelox
  if (!config.isShow || !shop.id) return undefined
  return isUserOf('storefrontTenantId', user) ? StorefrontPage : DefaultPage
}
