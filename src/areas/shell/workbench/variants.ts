import { defineAsyncComponent } from 'vue'
import { config, isAppOf, isUserOf } from '@/config'
import type { CurrentShop } from '@/store/records'
import type { SysUser } from '@/store/service'
import DefaultPage from './DefaultPage.vue'

const variants = {
  defaultPage: DefaultPage,
  storefront: defineAsyncComponent(() => import('./StorefrontPage.vue')),
  iotData: defineAsyncComponent(() => import('./IotData.vue')),
  shiFu: defineAsyncComponent(() => import('./ShiFu.vue')),
  teacher: defineAsyncComponent(() => import('./Teacher.vue')),
  tarvelox: defineAsyncComponent(() => import('./Tarvelox.vue')),
}

/** Which workbench suits the user and the shop that he works on; some have none. */
export function variantFor(user: SysUser, shop: CurrentShop): keyof typeof variants | undefined {
  const kind = String(user.type)
  if (['6', '7'].includes(String(shop.shopIndustry))) return 'iotData'
  if (isAppOf('leaseTenantId')) return undefined
  if (kind === '9') return 'shiFu'
  if (kind === '8') return 'teacher'
  if (isUserOf('productTenantId', user)) return 'tarvelox'
  if (!config.isShow || !shop.id) return undefined
  return isUserOf('storefrontTenantId', user) ? 'storefront' : 'defaultPage'
}

export const workbenches = variants
