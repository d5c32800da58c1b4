import type { Component } from 'vue'
import type { Query } from '@/common/query'
import { routeTableEntry } from '@/pages'
import type { Area, Route, RouteOf } from '@/pages'
import type { Page } from '@/platform/router'
import HomePage from './shell/pages/HomePage.vue'
import LoginPage from './shell/pages/LoginPage.vue'

type PageFile = (query: Query) => Promise<{ default: Component }>

type FirstRoute = 'pages/home/index' | 'pages/login/login'

/** What an area's `routes.ts` exports: the file of each of its pages. A page's query can tell two ways to be apart. */
export type AreaRoutes<In extends Area> = Record<Exclude<RouteOf<In>, FirstRoute>, PageFile>

const areas = import.meta.glob<{ default: Record<Route, PageFile> }>('./*/routes.ts')

/** The pages that the app starts with come with it. */
const firstPages: Partial<Record<Route, Component>> = {
  'pages/home/index': HomePage,
  'pages/login/login': LoginPage,
} satisfies Record<FirstRoute, Component>

/** The page's component. Nothing else of an area is loaded before its first page is opened. */
export async function loadPage({ route, query }: Pick<Page, 'route' | 'query'>): Promise<Component> {
  if (firstPages[route]) return firstPages[route]
  const routes = (await areas[`./${routeTableEntry(route).area}/routes.ts`]!()).default
  return (await routes[route](query)).default
}
