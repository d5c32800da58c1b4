import { pageTable } from './table'
import type { Area, PageOptions, Route } from './table'

export type { Area, Route, RouteOf } from './table'

export interface PageInfo extends PageOptions {
  route: Route
  area: Area
}

const createPageInfos = (): PageInfo[] =>
  Object.entries(pageTable).flatMap(([root, areas]) =>
    Object.entries(areas).flatMap(([area, pages]) =>
      Object.entries<PageOptions>(pages).map(([path, options]) => ({
        ...options,
        route: (root ? `${root}/${path}` : path) as Route,
        area: area as Area,
      })),
    ),
  )

let pagesByRoute: Map<string, PageInfo> | undefined
/** Returns all pages, in the order of the page table. They are created at the first call, to save time when the app starts. */
const getPagesByRoute = () => (pagesByRoute ??= new Map(createPageInfos().map((page) => [page.route, page])))

export const allPages = (): PageInfo[] => [...getPagesByRoute().values()]

export const pageInfo = (route: Route): PageInfo => getPagesByRoute().get(route)!

export const isRoute = (text: string): text is Route => getPagesByRoute().has(text)

/** General settings of the app, e.g. its version and timeouts. */
export const appSettings = {
  entryPagePath: 'pages/home/index',
  appname: 'Tarvelox商家',
  /** Id of the phone apps, also in app stores. */
  phoneAppId: 'com.pemrow.admin',
  versionName: '1.0.53',
  versionCode: 1053,
  networkTimeout: { request: 60000, uploadFile: 60000, downloadFile: 60000 },
} satisfies { entryPagePath: Route; [setting: string]: unknown }
