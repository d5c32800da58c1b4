import type { Component } from 'vue'
import { routeEntry } from '@/pages'
import type { Area, Route, RouteOf } from '@/pages'

type PageFile = () => Promise<{ default: Component }>

/** What an area's `routes.ts` exports: the file of each page that is built. */
export type AreaRoutes<In extends Area> = Partial<Record<RouteOf<In>, PageFile>>

const areas = import.meta.glob<{ default: Partial<Record<Route, PageFile>> }>('./*/routes.ts')

const routesOf = async (area: Area) => (await areas[`./${area}/routes.ts`]?.())?.default ?? {}

/** The page's component. Nothing of an area is loaded before its first page is opened. */
export async function loadPage(route: Route): Promise<Component> {
  const routes = await routesOf(routeEntry(route).area)
  const file = routes[route] ?? (() => import('@/pages/ComingSoon.vue'))
  return (await file()).default
}

/** The routes that have their page. */
export async function builtRoutes(): Promise<Set<string>> {
  const all = await Promise.all(Object.keys(areas).map((file) => areas[file]!()))
  return new Set(all.flatMap((area) => Object.keys(area.default)))
}
