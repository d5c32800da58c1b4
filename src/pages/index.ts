import { pageTable } from './table'
import type { Area, Route, WindowOptions } from './table'

export type { Area, Route, RouteOf, WindowOptions } from './table'

/** Description of a page for the router. */
export interface RouteTableEntry {
  path: `/${Route}`
  area: Area
  meta: {
    /** Whether the phone's back button closes the app on this page. */
    isQuit?: true
    isTabBar?: true
    isNative?: true
  }
  /** Window options of this page, without the default options. */
  window: WindowOptions
}

const tabPages: string[] = pageTable.tabBar.list.map((tab) => tab.pagePath)
const nativePages: string[] = pageTable.nativePages

const createEntries = (): RouteTableEntry[] =>
  Object.entries({
    '': pageTable.pages,
    ...pageTable.subPackages,
  }).flatMap(([root, areas]) =>
    Object.entries(areas).flatMap(([area, pages]) =>
      Object.entries<WindowOptions>(pages).map(([path, window]) => {
        const route = (root ? `${root}/${path}` : path) as Route
        return {
          path: `/${route}` as const,
          area: area as Area,
          meta: {
            ...(tabPages.includes(route) && { isQuit: true, isTabBar: true }),
            ...(nativePages.includes(route) && { isNative: true }),
          },
          window,
        }
      }),
    ),
  )

let entries: Map<string, RouteTableEntry> | undefined
/**
 * Returns the descriptions of all pages, in the order of the page table. They are created at the first call, to save time when
 * the app starts.
 */
const entriesByRoute = () =>
  (entries ??= new Map(createEntries().map((entry) => [entry.path.slice(1), entry])))

export const routeTableEntries = (): RouteTableEntry[] => [...entriesByRoute().values()]

/** General settings of the app, e.g. its version and timeouts. */
export const appSettings = {
  get pages() {
    return [...entriesByRoute().keys()] as Route[]
  },
  entryPagePath: 'pages/home/index',
  appname: 'Tarvelox商家',
  versionName: '1.0.53',
  versionCode: 1053,
  networkTimeout: { request: 60000, connectSocket: 60000, uploadFile: 60000, downloadFile: 60000 },
} satisfies { pages: Route[]; entryPagePath: Route; [setting: string]: unknown }

export const routeTableEntry = (route: Route): RouteTableEntry => entriesByRoute().get(route)!

/** Pages that users can open without an account: the forms to apply for an account, and the web pages that these forms show. */
const guestPages: readonly Route[] = [
  'businessPackage/pages/businessesEntering/businessesEntering',
  'businessPackage/pages/enterpriseStore/index',
  'businessPackage/pages/enterpriseStore/enterpriseStore',
  'adminPackage/pages/IndividualShop/index',
  'businessPackage/pages/Individualsettlement/Individualsettlement',
  'adminPackage/pages/apply_register/apply_register',
  'adminPackage/pages/apply_register/ImproveAbility',
  'pages/public/webview/webview',
]

export const isGuestPage = (route: Route): boolean => guestPages.includes(route)

export const isRoute = (text: string): text is Route => entriesByRoute().has(text)

export const windowOptions = (route: Route): WindowOptions => ({
  ...pageTable.globalStyle,
  ...routeTableEntry(route).window,
})
