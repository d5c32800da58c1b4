import { shallowRef } from 'vue'
import { getAppList, getObj } from '@/api/shopInfo'
import { onShow } from '@/platform/router'
import { currentShop, saveCurrentShop } from '@/store/records'
import type { CurrentShop } from '@/store/records'
import { getUser, isKind } from '@/store/service'
import type { SysUser } from '@/store/service'

/** These users may work on several shops. */
export const mayChooseShop = (user: SysUser) => isKind(user, 'administrator', 'driver')

/** The shop that the user works on. Another page may change it, so it is read anew on every return. */
export function useCurrentShop(user: SysUser) {
  const shop = shallowRef<CurrentShop>(currentShop())
  let isKnown = false
  onShow(() => {
    shop.value = currentShop()
    if (!isKnown) void load()
  })

  function keep(record: CurrentShop | null) {
    // Somebody else may have signed in since it was asked for.
    if (getUser()?.id !== user.id) return
    saveCurrentShop(record)
    shop.value = currentShop()
  }

  async function load() {
    if (mayChooseShop(user)) {
      const { code, data } = await getAppList({ current: 1, size: 200 })
      if (code !== 0) return
      const shops = data ?? []
      const known = shops.find(({ id }) => id === currentShop().id)
      // The sign-in keeps no more than the id.
      if (!known || !currentShop().name) keep(known ?? shops[0] ?? null)
    } else if (user.shopId) {
      const { code, data } = await getObj(user.shopId)
      if (code !== 0) return
      keep(data ?? {})
    }
    isKnown = true
  }
  return shop
}
