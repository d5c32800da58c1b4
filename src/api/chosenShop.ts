import { is } from '@/common/codes'
import { currentShop, saveCurrentShop } from '@/store/records'
import type { StoredShop } from '@/store/records'
import { getUser, isUserOfKind } from '@/store/service'
import { ReplyError } from './reply'

/*
 * Functions that return the shop id for a request. The user has selected either a single shop or a dashboard of several shops.
 * The dashboard of a whole tenant has the id "-1". The dashboard of an agent has several shop ids in `ids`.
 * Most back ends only accept the id of a single shop. Some also accept "-1", and a few accept several ids.
 */

/** Error message if the user hasn't selected a single shop. */
export const noShopMessage = '请先选择门店'

/** Returns the given shop id. Throws if the id is missing or is "-1", which means all shops of a tenant. */
export function requireShopId(id: string | undefined): string {
  if (!id || id === '-1') throw new ReplyError(noShopMessage)
  return id
}

/** Combines all shops of an agent into one record, so that the agent can select them like a single shop. */
export const toAgentDashboard = (shops: readonly { id: string }[]): StoredShop => ({
  name: '代理商',
  id: shops[0]!.id,
  ids: shops.map(({ id }) => id).join(),
})

/** Whether the record is a dashboard of several shops instead of a single shop. */
export const isDashboard = ({ id, ids = id }: StoredShop): boolean => id === '-1' || ids !== id

export const canChooseShop = (user = getUser()): boolean => isUserOfKind(user, 'administrator', 'driver')

/** Returns the id of the selected shop, or undefined on a dashboard of several shops. */
export function singleShopId(): string | undefined {
  const shop = currentShop()
  return isDashboard(shop) ? undefined : shop.id
}

/**
 * Returns the id of the selected shop. Throws on a dashboard of several shops, because new records and sales need a single shop.
 */
export const requireSingleShopId = (): string => requireShopId(singleShopId())

/**
 * Returns the id of the selected shop, or "" if the user has no shop. Throws on a dashboard of several shops. For back ends that
 * also store records without a shop.
 */
export const requireSingleShopIdIfAny = (): string => (currentShop().id ? requireSingleShopId() : '')

/**
 * Returns the id of the shop in which to save a record. An existing record stays in its shop, even if the user has selected
 * another shop.
 */
export const shopIdForSaving = ({
  id,
  shopId,
}: {
  id?: string
  shopId?: string | null
}): string | undefined => (id ? (shopId ?? undefined) : requireSingleShopId())

/**
 * Returns the id of the selected shop, or "-1" for all shops of a tenant. Throws if all shops of an agent are selected, because
 * they have no common id.
 */
export function shownShopId(): string | undefined {
  const { id, ids = id } = currentShop()
  return (ids === id ? id : requireShopId(undefined)) || undefined
}

/**
 * Returns the ids of all selected shops, e.g. "1,2", or "-1" for all shops of a tenant. Administrators who haven't selected a
 * shop yet also get "-1".
 */
export function shownShopIds(): string {
  const { id, ids = id } = currentShop()
  return ids || (isUserOfKind(getUser(), 'administrator') ? '-1' : '')
}

/** Calls `load` once for each selected shop and returns all results. For back ends that accept only one shop per request. */
export const loadForEachShownShop = <Answer>(load: (shopId: string) => Promise<Answer>): Promise<Answer[]> =>
  Promise.all(shownShopIds().split(',').map(load))

/** Returns the id of the shop to which the user belongs, even if another shop is selected. */
export const ownShopId = (): string | undefined => getUser()?.shopId

/** Returns the id of the user's own shop, or of the selected shop if the user doesn't belong to a shop. */
export function ownOrCurrentShopId(): string {
  const own = ownShopId()
  return own && own !== '-1' ? own : requireSingleShopId()
}

/**
 * Selects a single shop for a short time, e.g. to show its orders to a user who was on a dashboard of several shops. Also stores
 * the dashboard, so that `restoreDashboardAsCurrentShop` can return to it.
 */
export const switchToShopTemporarily = (shop: StoredShop): void =>
  saveCurrentShop({ ...shop, board: currentShop() })

export function restoreDashboardAsCurrentShop(): void {
  const { board } = currentShop()
  if (board) saveCurrentShop(board)
}

/**
 * Whether to show the name of a record's shop. False if the user has selected this shop, unless it is only selected for a short
 * time (`switchToShopTemporarily`).
 */
export const isOtherShop = (shopId: string | undefined): boolean =>
  Boolean(currentShop().board) || !is(singleShopId(), shopId ?? '')
