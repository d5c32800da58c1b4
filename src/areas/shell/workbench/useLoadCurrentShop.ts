import { toAgentDashboard, isDashboard, canChooseShop, singleShopId, shownShopIds } from '@/api/chosenShop'
import { unwrap } from '@/api/reply'
import { getAppList, getObj, getShopuserGetShopInfos } from '@/api/shopInfo'
import type { ShopInfo } from '@/api/shopInfo'
import { useRecord } from '@/components/requests/useRecord'
import type { Loaded } from '@/components/requests/useRecord'
import { onShow } from '@/platform/router'
import { currentShop, saveCurrentShop, saveOwnShop } from '@/store/records'
import type { SysUser } from '@/store/service'

/**
 * Keeps the shop that the user belongs to and the one that he works on, which other pages read from the phone. What it
 * returns tells how far the latter is.
 */
export function useLoadCurrentShop(user: () => SysUser): Readonly<Loaded<unknown>> {
  const own = useOwnShop(user)
  return canChooseShop(user()) ? useChosenShop() : own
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
      onData(shop) {
        saveOwnShop(shop ?? null)
        if (!shop || canChooseShop(user())) return
        if (begun !== shop.id || singleShopId() === shop.id) saveCurrentShop(shop)
        begun = shop.id
      },
    },
  )
}

/** The shops that the user may choose from, as far as this one: a large tenant has more than one answer holds. */
async function loadShopsUpTo(shopId: string | undefined): Promise<ShopInfo[]> {
  const size = 200
  const shops = new Map<string, ShopInfo>()
  for (let current = 1; ; current++) {
    const before = shops.size
    for (const shop of (await unwrap(getAppList({ current, size }))) ?? []) shops.set(shop.id, shop)
    const isLast = shops.size < before + size
    if (isLast || !shopId || shops.has(shopId)) return [...shops.values()]
  }
}

/** The shop or the dashboard that was chosen last, as long as the user may still work on it, else the first shop. */
function useChosenShop() {
  const stored = currentShop()
  const wanted = isDashboard(stored) ? undefined : stored.id
  const shops = useRecord(async () => ({ data: await loadShopsUpTo(wanted) }), {
    onData(list = []) {
      const shop = currentShop()
      // Another one may have been chosen while they were on their way, or be visited.
      if (shop.id !== stored.id || isDashboard(shop) || isDashboard(stored)) return
      const known = list.find(({ id }) => id === shop.id)
      // The sign-in keeps no more than the id.
      if (!known || !shop.name) saveCurrentShop(known ?? list[0] ?? null)
    },
  })
  onShow(() => void (shops.failure && shops.load()))
  // The dashboard adds up the shops that are the user's by now: one that was taken from him would refuse all its figures.
  if (stored.ids)
    useRecord(getShopuserGetShopInfos, {
      onData(own) {
        if (!own?.length || shownShopIds() !== stored.ids || toAgentDashboard(own).ids === stored.ids) return
        saveCurrentShop(own.length > 1 ? toAgentDashboard(own) : own[0]!)
      },
    })
  return shops
}
