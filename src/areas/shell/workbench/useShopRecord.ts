import { shallowRef } from 'vue'
import { getObj } from '@/api/shopInfo'
import type { ShopInfo } from '@/api/shopInfo'
import { saveOwnShop } from '@/store/records'
import type { SysUser } from '@/store/service'

/** The shop that the user belongs to, whichever is worked on; other screens read it from the phone. */
export function useShopRecord(user: SysUser) {
  const shop = shallowRef<ShopInfo>()
  async function load() {
    if (!user.shopId) return saveOwnShop(null)
    const { data } = await getObj(user.shopId)
    if (!data) return
    shop.value = data
    saveOwnShop(data)
  }
  return { shop, load }
}
