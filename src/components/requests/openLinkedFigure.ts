import { shownShopIds, switchToShopTemporarily } from '@/api/chosenShop'
import { unwrap } from '@/api/reply'
import { getObj } from '@/api/shopInfo'
import type { Code } from '@/common/codes'
import type { PageQuery } from '@/common/query'
import type { Route } from '@/pages'
import { open } from '@/platform/router'
import { withLatest } from './loadBeforeAction'

/** A number with a link to the counted records, e.g. the number of unpaid orders. */
export interface LinkedFigure {
  label: string
  route: Route
  query?: PageQuery
  /** The number for each shop, in the same order as the ids in `shownShopIds`. */
  inShops?: readonly Code[]
}

/** A number for each shop, e.g. of unpaid orders. The list of shops shows these numbers with links to the records. */
export type FigureByShop = Omit<LinkedFigure, 'inShops'> & { byShop: Partial<Record<string, Code>> }

/**
 * Opens the page with the records that a number counts, e.g. unpaid orders. If the number is a total of several shops, switches
 * to the shop that has such records. If several shops have such records, the user selects a shop.
 */
export async function openLinkedFigure({ inShops = [], ...figure }: LinkedFigure): Promise<void> {
  const ids = shownShopIds().split(',')
  if (ids.length === 1) return open(figure.route, figure.query)
  const [id, another] = ids.filter((_, at) => Number(inShops[at]))
  if (id && !another) {
    switchToShopTemporarily(await withLatest({ id }, () => unwrap(getObj(id))))
    return open(figure.route, figure.query)
  }
  const byShop = Object.fromEntries(ids.map((id, at) => [id, inShops[at]]))
  open('adminPackage/pages/mall/shopList/index', {}, { ...figure, byShop } satisfies FigureByShop)
}
