import { computed, shallowRef } from 'vue'
import { pageQueryText, parseQuery } from '@/common/query'
import type { PageQuery } from '@/common/query'
import { appSettings, isGuestPage, routeTableEntry } from '@/pages'
import type { Route } from '@/pages'
import {
  dialogBackHandler,
  backHandler,
  pageBackHandler,
  closeActionSheetsAndUnblockPage,
  hideAllLoading,
} from '../dialogs'
import { log } from '../log'
import { pageHash, resolveRoute } from './address'
import type { PageLocation } from './address'
import { syncBrowserHistory } from './history'
import type { HistoryMark } from './history'

export { onHide, onReturn, onShow, useOpenerData, usePage, useIsPageVisible } from './page'

/** One opened page. The same route can stand on the stack twice. */
export interface Page extends PageLocation {
  readonly key: number
  /** Data passed by the page that opened this one. */
  readonly openerData?: unknown
}

/** How the pages move when the stack changes. */
export type PageTransition = 'forward' | 'back' | 'none'

const stack = shallowRef<readonly Page[]>([])
/** Tab pages wait here while another tab is shown. */
const inactiveTabs = shallowRef<readonly Page[]>([])

export const pageTransition = shallowRef<PageTransition>('none')

/** Every page that is alive, in the order in which they were opened: drawing them so never moves one in the document. */
export const openPages = computed(() => [...inactiveTabs.value, ...stack.value].sort((a, b) => a.key - b.key))

/** How high a page lies; a parked one lies below all. */
export const stackIndexOf = (page: Page): number => stack.value.indexOf(page)

export const topPage = computed(() => stack.value.at(-1))

/** Whether a page of this route is alive, on top or below others. */
export const isRouteAmongOpenPages = (route: Route): boolean =>
  openPages.value.some((page) => page.route === route)

/** False on the first page of the stack, where the bar leads home instead. */
export const canGoBack = (page: Page): boolean => stackIndexOf(page) > 0

export const currentRoute = (): Route => topPage.value?.route ?? appSettings.entryPagePath

// Keys go on from the clock, so that after a reload none equals one that the browser's history still holds.
let lastKey = Date.now()
const createPage = (route: Route, query: PageQuery): Page => ({
  key: ++lastKey,
  route,
  query: parseQuery(pageQueryText(query)),
})

let browserHistory: ReturnType<typeof syncBrowserHistory>

function showPages(pages: readonly Page[], how: PageTransition): void {
  closeActionSheetsAndUnblockPage()
  pageTransition.value = how
  stack.value = pages
}

const hashOfPage = ({ route, query }: Page) => pageHash(route, query)

/**
 * Puts a page on top; those below stay alive. Records, and callbacks that receive the changes made to them, are passed as
 * `openerData`: the address is for what a reload should bring back.
 */
export function open(route: Route, query: PageQuery = {}, openerData?: unknown): void {
  const page = { ...createPage(route, query), openerData }
  showPages([...stack.value, page], 'forward')
  browserHistory.push(page.key, hashOfPage(page))
}

/** Puts a page in the place of the one on top. */
export function redirect(route: Route, query: PageQuery = {}): void {
  const page = createPage(route, query)
  showPages([...stack.value.slice(0, -1), page], 'none')
  browserHistory.replace(page.key, hashOfPage(page))
}

/** Where the app was last started anew: the workbench, or the login page as long as nobody has signed in. */
let home: Route = appSettings.entryPagePath

/** Ends all pages and starts anew with this one. */
export function relaunch(route: Route, query: PageQuery = {}): void {
  home = route
  hideAllLoading()
  showAsFirstPage(createPage(route, query), [])
}

/** The same with a new run of the app, which remembers nothing of this one. */
export function reloadAppAt(route: Route): void {
  relaunch(route)
  browserHistory.then(() => location.reload())
}

/** Shows a page of the bottom bar as it was left; the pages above the tabs end. */
export function switchTab(route: Route): void {
  if (!routeTableEntry(route).meta.isTabBar) {
    log('router', `${route} is no tab page`)
    return
  }
  const tabs = [...inactiveTabs.value, ...stack.value.slice(0, 1)].filter(
    (page) => routeTableEntry(page.route).meta.isTabBar,
  )
  const page = tabs.find((tab) => tab.route === route) ?? createPage(route, {})
  showAsFirstPage(
    page,
    tabs.filter((tab) => tab !== page),
  )
}

function showAsFirstPage(page: Page, tabs: readonly Page[]): void {
  inactiveTabs.value = tabs
  showPages([page], 'none')
  browserHistory.rewind()
  browserHistory.replace(page.key, hashOfPage(page))
}

/** Leaves the top page, or several. Where nothing lies below, it leads home. */
export function back(count = 1): void {
  const pages = stack.value.slice(0, Math.max(stack.value.length - count, 1))
  const left = stack.value.length - pages.length
  if (left > 0) {
    showPages(pages, 'back')
    browserHistory.back(left)
  } else if (!routeTableEntry(currentRoute()).meta.isQuit) goHome()
}

/**
 * The way out that a user takes, by the bar or a button: like the phone's own it asks before anything typed is lost. `back` just
 * leaves, as after a save.
 */
export const goBackWithUnsavedWarning = (): void => (pageBackHandler() ?? back)()

/** Leaves all pages above the last one of this route. Where there is none, it takes the place of the top page. */
export function backTo(route: Route): void {
  const place = stack.value.map((page) => page.route).lastIndexOf(route)
  if (place < 0) redirect(route)
  else back(stack.value.length - 1 - place)
}

/**
 * Leaves the page once a toast could be read, unless the user has left it before. Resolves then, so that a button whose
 * action waits for it takes no second tap.
 */
export async function backAfterDelay(delay = 500, goBack: () => void = back): Promise<void> {
  const page = topPage.value
  await new Promise((resolve) => setTimeout(resolve, delay))
  if (topPage.value === page) goBack()
}

const goHome = () => (home === appSettings.entryPagePath ? switchTab(home) : relaunch(home))

/** Follows a target that arrives as text: from the back end, a notice or a scanned code. Tells whether it names a page. */
export function openPageAtPath(path: string, openWith: typeof open = open): boolean {
  const place = resolveRoute(path, currentRoute())
  if (place) openWith(place.route, place.query)
  else log('router', `no page at ${path.split('?')[0]}`)
  return Boolean(place)
}

function locationFromHash(): PageLocation | undefined {
  const target = location.hash.slice(1)
  const place = resolveRoute(target, appSettings.entryPagePath)
  if (!place) log('router', `no page at ${target.split('?')[0]}`)
  const isAdmitted = !place || home === appSettings.entryPagePath || isGuestPage(place.route)
  return isAdmitted ? place : { route: home, query: {} }
}

/** Goes where the browser has gone. */
function followBrowserHistory(mark: HistoryMark | null, before: number): void {
  const isNext = mark?.at === before + 1
  // An open question is answered first, as on the phone: it must not outlive the page that asks it. A step forward leaves no page.
  const answer = mark && (isNext ? dialogBackHandler() : backHandler())
  if (answer) {
    // The page is still there; the answer may leave it.
    browserHistory.back(mark.at - before)
    return answer()
  }

  const known = stack.value.findIndex((page) => page.key === mark?.key)
  if (known >= 0) return showPages(stack.value.slice(0, known + 1), 'back')

  const place = locationFromHash()
  if (!place) return browserHistory.back(1)
  const page = createPage(place.route, place.query)
  if (isNext) showPages([...stack.value, page], 'forward')
  else {
    inactiveTabs.value = []
    showPages([page], 'none')
  }
  browserHistory.replace(page.key, hashOfPage(page))
}

/** Opens the page that the address names. Whoever has not signed in is at home at the login page, and sees few others. */
export function startRouter(loginPage?: Route): void {
  home = loginPage ?? appSettings.entryPagePath
  browserHistory = syncBrowserHistory(
    (mark, before, hasMoved) => {
      followBrowserHistory(mark, before)
      if (hasMoved) pageTransition.value = 'none'
    },
    () => ({ key: topPage.value!.key, address: hashOfPage(topPage.value!) }),
  )

  const start = location.hash.length > 2 ? locationFromHash() : undefined
  const page = createPage(start?.route ?? home, start?.query ?? {})
  showPages([page], 'none')
  browserHistory.replace(page.key, hashOfPage(page))
}
