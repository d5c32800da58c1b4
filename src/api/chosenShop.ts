import { is } from '@/common/codes'
import { currentShop, saveCurrentShop } from '@/store/records'
import type { StoredShop } from '@/store/records'
import { getUser, isUserOfKind } from '@/store/service'
import { ReplyError } from './reply'

/*
 * Which shop a request is for. A dashboard stands for several: that of a tenant has the id "-1", that of an agent the ids of
 * his shops. Most services know single shops, some "-1", too, and few know several ids.
 */

/** Back ends refuse in these words, too. */
export const noShopMessage = '请先选择门店'

/** The shop that a page is about. The dashboard of a whole tenant, "-1", is none. */
export function requireShopId(id: string | undefined): string {
  if (!id || id === '-1') throw new ReplyError(noShopMessage)
  return id
}

/** Stands for all shops that are an agent's own. */
export const toAgentDashboard = (shops: readonly { id: string }[]): StoredShop => ({
  name: '代理商',
  id: shops[0]!.id,
  ids: shops.map(({ id }) => id).join(),
})

/** Whether it stands for a whole tenant, or for several shops of an agent. */
export const isDashboard = ({ id, ids = id }: StoredShop): boolean => id === '-1' || ids !== id

/** These users may work on several shops. */
export const canChooseShop = (user = getUser()): boolean => isUserOfKind(user, 'administrator', 'driver')

/** The one shop that the user works in, if it is one: a dashboard of several is none. */
export function singleShopId(): string | undefined {
  const shop = currentShop()
  return isDashboard(shop) ? undefined : shop.id
}

/** The same, without which nothing goes: whatever is new belongs to it, and every sale. */
export const currentShopId = (): string => requireShopId(singleShopId())

/** The same for services that can do without: whoever works in no shop has records of his own all the same. */
export const requireSingleShopIdIfAny = (): string => (currentShop().id ? currentShopId() : '')

/** Where a record is saved: a stored one stays in its shop, whichever is worked in now. */
export const shopIdForSaving = ({
  id,
  shopId,
}: {
  id?: string
  shopId?: string | null
}): string | undefined => (id ? (shopId ?? undefined) : currentShopId())

/** Whose records are shown, for services that know the dashboard of a tenant, but not that of an agent. */
export function shownShopId(): string | undefined {
  const { id, ids = id } = currentShop()
  return (ids === id ? id : requireShopId(undefined)) || undefined
}

/**
 * The same for services that know both, such as the data board's. An administrator who has chosen nothing yet sees the whole
 * tenant.
 */
export function shownShopIds(): string {
  const { id, ids = id } = currentShop()
  return ids || (isUserOfKind(getUser(), 'administrator') ? '-1' : '')
}

/** The answers for each of an agent's shops, in their order, to be added up: for services that know one at a time. */
export const loadForEachShownShop = <Answer>(load: (shopId: string) => Promise<Answer>): Promise<Answer[]> =>
  Promise.all(shownShopIds().split(',').map(load))

/** The shop that the user belongs to, whichever is worked in. */
export const ownShopId = (): string | undefined => getUser()?.shopId

/** For pages that stay on the own shop; whoever belongs to none has them for the one that he works in. */
export function ownOrCurrentShopId(): string {
  const own = ownShopId()
  return own && own !== '-1' ? own : currentShopId()
}

/**
 * Whoever follows a figure of several shops works in one of them until he is back where the figure stands. The dashboard is
 * kept with the shop, for the app may be started anew meanwhile.
 */
export const switchToShopTemporarily = (shop: StoredShop): void =>
  saveCurrentShop({ ...shop, board: currentShop() })

export function restoreDashboardAsCurrentShop(): void {
  const { board } = currentShop()
  if (board) saveCurrentShop(board)
}

/** Whether a record has to name its shop: that is another one than is worked in, or one that is only visited. */
export const isOtherShop = (shopId: string | undefined): boolean =>
  Boolean(currentShop().board) || !is(singleShopId(), shopId ?? '')
