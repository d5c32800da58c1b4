import { shownShopIds, switchToShopTemporarily } from '@/api/chosenShop'
import { unwrap } from '@/api/reply'
import { getObj } from '@/api/shopInfo'
import type { Code } from '@/common/codes'
import type { PageQuery } from '@/common/query'
import type { Route } from '@/pages'
import { open } from '@/platform/router'
import { withLatest } from './loadBeforeAction'

/** A figure that leads to what it counts. */
export interface LinkedFigure {
  label: string
  route: Route
  query?: PageQuery
  /** How much of it each shop has, in the order of `loadForEachShownShop`. */
  inShops?: readonly Code[]
}

/** What the list of shops says about them, and where it leads then. */
export type FigureByShop = Omit<LinkedFigure, 'inShops'> & { byShop: Partial<Record<string, Code>> }

/**
 * Opens what a figure counts. Where it adds up an agent's shops, that is a page for one of them: the only one that has any, or
 * the one that he chooses.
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
