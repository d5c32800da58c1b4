import { getAppList, getObj } from '@/api/shopInfo'
import type { ShopInfo } from '@/api/shopInfo'
import { useRecord } from '@/components/useRecord'
import { onShow } from '@/platform/router'
import { currentShop, saveCurrentShop, saveOwnShop } from '@/store/records'
import { isKind } from '@/store/service'
import type { SysUser } from '@/store/service'

/** These users may work on several shops. */
export const mayChooseShop = (user: SysUser) => isKind(user, 'administrator', 'driver')

/**
 * Keeps the shop that the user belongs to and the one that he works on, which other pages read from the phone. What it
 * returns tells how far the latter is.
 */
export function useShops(user: () => SysUser) {
  const own = useOwnShop(user)
  return mayChooseShop(user()) ? useChosenShop() : own
}

/** Who can't choose works on the own shop; once it is there, another page may still put a second one in its place. */
function useOwnShop(user: () => SysUser) {
  let begun: string | undefined
  return useRecord<ShopInfo>(
    async () => {
      const { shopId } = user()
      return shopId ? getObj(shopId) : { data: null }
    },
    {
      reloadOn: () => user().shopId,
      refreshOnShow: true,
      keep(shop) {
        saveOwnShop(shop ?? null)
        if (!shop || mayChooseShop(user())) return
        if (begun !== shop.id || currentShop().id === shop.id) saveCurrentShop(shop)
        begun = shop.id
      },
    },
  )
}

/** The shop that was chosen last, as long as the user may still work on it, else the first. */
function useChosenShop() {
  const stored = currentShop().id
  const shops = useRecord(() => getAppList({ current: 1, size: 200 }), {
    keep(list = []) {
      const { id, name } = currentShop()
      // Another one may have been chosen while they were on their way.
      if (id !== stored) return
      const known = list.find((shop) => shop.id === id)
      // The sign-in keeps no more than the id.
      if (!known || !name) saveCurrentShop(known ?? list[0] ?? null)
    },
  })
  // Once they are there they aren't asked for again: a dashboard, which is none of them, must stay.
  onShow(() => void (shops.failure && shops.load()))
  return shops
}
