import type { Component } from 'vue'
import type { Query } from '@/common/query'
import { routeEntry } from '@/pages'
import type { Area, Route, RouteOf } from '@/pages'
import type { Page } from '@/platform/router'
import HomePage from './shell/pages/HomePage.vue'
import LoginPage from './shell/pages/LoginPage.vue'

type PageFile = (query: Query) => Promise<{ default: Component }>

/** What an area's `routes.ts` exports: the file of each page that is built. Its query can tell two ways to be apart. */
export type AreaRoutes<In extends Area> = Partial<Record<RouteOf<In>, PageFile>>

const areas = import.meta.glob<{ default: Partial<Record<Route, PageFile>> }>('./*/routes.ts')

const routesOf = async (area: Area) => (await areas[`./${area}/routes.ts`]?.())?.default ?? {}

/** The pages that the app starts with come with it. */
const firstPages: Partial<Record<Route, Component>> = {
  'pages/home/index': HomePage,
  'pages/login/login': LoginPage,
}

/** The page's component. Nothing else of an area is loaded before its first page is opened. */
export async function loadPage({ route, query }: Pick<Page, 'route' | 'query'>): Promise<Component> {
  if (firstPages[route]) return firstPages[route]
  const routes = await routesOf(routeEntry(route).area)
  const file = routes[route] ?? (() => import('@/pages/ComingSoon.vue'))
  return (await file(query)).default
}

/** The routes that have their page. */
export async function builtRoutes(): Promise<Set<string>> {
  const all = await Promise.all(Object.values(areas).map((file) => file()))
  return new Set([firstPages, ...all.map((area) => area.default)].flatMap(Object.keys))
}
