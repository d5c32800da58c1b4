import { shallowRef } from 'vue'
import { getAppList, getObj } from '@/api/shopInfo'
import { onShow } from '@/platform/router'
import { currentShop, saveCurrentShop } from '@/store/records'
import type { CurrentShop } from '@/store/records'
import type { SysUser } from '@/store/service'

/** These users may work on several shops. */
export const mayChooseShop = (user: SysUser) => ['1', '5'].includes(String(user.type))

/** The shop that the user works on. Another page may change it, so it is read anew on every return. */
export function useCurrentShop(user: SysUser) {
  const shop = shallowRef<CurrentShop>(currentShop())
  onShow(() => (shop.value = currentShop()))

  function keep(record: CurrentShop | null) {
    saveCurrentShop(record)
    shop.value = currentShop()
  }

  async function load() {
    if (mayChooseShop(user)) {
      const { code, data } = await getAppList({ current: 1, size: 200 })
      if (code !== 0) return
      const known = data.find(({ id }) => id === currentShop().id)
      // The sign-in keeps no more than the id.
      if (!known || !currentShop().name) keep(known ?? data[0] ?? null)
    } else if (user.shopId) {
      const { code, data } = await getObj(user.shopId)
      if (code === 0) keep(data ?? {})
    }
  }
  void load()
  return shop
}
