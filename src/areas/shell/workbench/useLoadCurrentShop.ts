import { toAgentDashboard, isDashboard, canChooseShop, singleShopId, shownShopIds } from '@/api/chosenShop'
import { unwrap } from '@/api/reply'
import { getAppList, getObj, getShopuserGetShopInfos } from '@/api/shopInfo'
import type { ShopInfo } from '@/api/shopInfo'
import { useRecord } from '@/components/requests/useRecord'
import type { Loaded } from '@/components/requests/useRecord'
import { onShow, useIsPageVisible } from '@/platform/router'
import { currentShop, saveCurrentShop, saveOwnShop } from '@/store/records'
import type { SysUser } from '@/store/service'

/**
 * Loads the user's own shop and the current shop, and stores them on the phone for other pages. Returns the loading state of the
 * current shop.
 */
export function useLoadCurrentShop(user: () => SysUser): Readonly<Loaded<unknown>> {
  const own = useOwnShop(user)
  return canChooseShop(user()) ? useChosenShop() : own
}

/**
 * Loads the user's own shop whenever the workbench is shown. If the user can't choose between shops, the first load also selects
 * this shop. Later loads keep a shop that another page has selected.
 * If the user is moved to another shop, open pages keep their shop, so that their input isn't saved in the new one. The new shop is
 * selected when he returns to the workbench.
 */
function useOwnShop(user: () => SysUser) {
  let selected: string | undefined
  const isVisible = useIsPageVisible()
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
        const isNew = selected !== shop.id && isVisible.value
        if (!isNew && singleShopId() !== shop.id) return
        saveCurrentShop(shop)
        selected = shop.id
      },
    },
  )
}

/**
 * Loads the shops that the user can choose, page by page until the given shop is found. Large tenants have more shops than one
 * response contains.
 */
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

/**
 * Keeps the last selected shop or dashboard while the user has access to it. Otherwise, selects the first shop, but not while another
 * page is open.
 */
function useChosenShop() {
  const stored = currentShop()
  const isVisible = useIsPageVisible()
  /** Whether another shop has to be selected when the user returns to the workbench. */
  let isDelayed = false
  const wanted = isDashboard(stored) ? undefined : stored.id
  const shops = useRecord(async () => ({ data: await loadShopsUpTo(wanted) }), {
    onData(list = []) {
      const shop = currentShop()
      // The user may have switched to another shop while the list was loading.
      if (shop.id !== stored.id || isDashboard(shop) || isDashboard(stored)) return
      const known = list.find(({ id }) => id === shop.id)
      isDelayed = Boolean(shop.id) && !known && !isVisible.value
      if (isDelayed) return
      // Selects the first shop if the user has lost access to the current one. Also completes the current shop's record, because
      // only its id is stored after signing in.
      if (!known || !shop.name) saveCurrentShop(known ?? list[0] ?? null)
    },
  })
  onShow(() => void ((shops.failure || isDelayed) && shops.load()))
  // Reloads the list of shops on the dashboard. If the user has lost access to one of these shops, the dashboard couldn't load
  // any figures.
  if (stored.ids)
    useRecord(getShopuserGetShopInfos, {
      onData(own) {
        if (!own?.length || shownShopIds() !== stored.ids || toAgentDashboard(own).ids === stored.ids) return
        saveCurrentShop(own.length > 1 ? toAgentDashboard(own) : own[0]!)
      },
    })
  return shops
}
