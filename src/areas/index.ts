import type { Component } from 'vue'
import type { Query } from '@/common/query'
import { pageInfo } from '@/pages'
import type { Area, Route, RouteOf } from '@/pages'
import type { Page } from '@/platform/router'
import HomePage from './shell/pages/HomePage.vue'
import LoginPage from './shell/pages/LoginPage.vue'

type PageFile = (query: Query) => Promise<{ default: Component }>

type FirstRoute = 'pages/home/index' | 'pages/login/login'

/**
 * Maps each route of an area to a function that loads the page's file. Some of these functions choose between two files,
 * depending on the page's query parameters.
 */
export type AreaRoutes<In extends Area> = Record<Exclude<RouteOf<In>, FirstRoute>, PageFile>

const areas = import.meta.glob<{ default: Record<Route, PageFile> }>('./*/routes.ts')

/** Pages with which the app can start. They are part of the main bundle, so they open without a further download. */
const firstPages: Partial<Record<Route, Component>> = {
  'pages/home/index': HomePage,
  'pages/login/login': LoginPage,
} satisfies Record<FirstRoute, Component>

/** Loads the component of a page. The code of an area is loaded when its first page is opened. */
export async function loadPage({ route, query }: Pick<Page, 'route' | 'query'>): Promise<Component> {
  if (firstPages[route]) return firstPages[route]
  const routes = (await areas[`./${pageInfo(route).area}/routes.ts`]!()).default
  return (await routes[route](query)).default
}
