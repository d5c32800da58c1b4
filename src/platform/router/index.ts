import { computed, shallowRef } from 'vue'
import { pageQueryText, parseQuery } from '@/common/query'
import type { PageQuery } from '@/common/query'
import { appSettings, pageInfo } from '@/pages'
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
import { currentHistoryMark, syncBrowserHistory } from './history'
import type { HistoryMark } from './history'
import type { Page } from './page'

export { onHide, onReturn, onShow, useIsPageVisible, useOpenerData, usePage, useTrustedQuery } from './page'
export type { Page } from './page'

/** Animation for a change of the page stack. */
export type PageTransition = 'forward' | 'back' | 'none'

const stack = shallowRef<readonly Page[]>([])
/** Tab pages that stay open while another tab is shown. */
const inactiveTabs = shallowRef<readonly Page[]>([])

export const pageTransition = shallowRef<PageTransition>('none')

/**
 * All open pages, in the order in which they were opened. This order never changes, so that Vue doesn't move the pages' elements
 * within the document.
 */
export const openPages = computed(() => [...inactiveTabs.value, ...stack.value].sort((a, b) => a.key - b.key))

/** Position of a page in the stack. -1 for a tab page that isn't shown. */
export const stackIndexOf = (page: Page): number => stack.value.indexOf(page)

export const topPage = computed(() => stack.value.at(-1))

/** Whether a page with this route is open, even if it isn't visible. */
export const isRouteAmongOpenPages = (route: Route): boolean =>
  openPages.value.some((page) => page.route === route)

/** Whether there is a page below this one. If not, the title bar has a button to the start page instead of a back button. */
export const canGoBack = (page: Page): boolean => stackIndexOf(page) > 0

export const currentRoute = (): Route => topPage.value?.route ?? appSettings.entryPagePath

// Page keys begin with the current time, so that the keys after a reload differ from the old keys in the browser history.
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
 * Opens a page above the current page, which stays open. `query` becomes part of the page's address, so it is still there after a
 * reload. Pass records and callbacks as `openerData`, which gets lost when the page is reloaded.
 */
export function open(route: Route, query: PageQuery = {}, openerData?: unknown): void {
  openAbove({ ...createPage(route, query), openerData })
}

function openAbove(page: Page): void {
  showPages([...stack.value, page], 'forward')
  browserHistory.push(page, hashOfPage(page))
}

/** Replaces the top page with another one. */
export function redirect(route: Route, query: PageQuery = {}, openerData?: unknown): void {
  redirectTo({ ...createPage(route, query), openerData })
}

function redirectTo(page: Page): void {
  showPages([...stack.value.slice(0, -1), page], 'none')
  browserHistory.replace(page, hashOfPage(page))
}

/** Start page: the workbench or, before signing in, the login page. */
let home: Route = appSettings.entryPagePath

/** Whether the phone's back button closes the app on this page. */
export const isStartPage = (route: Route): boolean => pageInfo(route).isTab || route === home

/** Closes all pages and opens the given page as the new start page. */
export function relaunch(route: Route, query: PageQuery = {}): void {
  home = route
  hideAllLoading()
  showAsFirstPage(createPage(route, query), [])
}

/** Like `relaunch`, but also reloads the app, so that no old data stays in its memory. */
export function reloadAppAt(route: Route): void {
  relaunch(route)
  browserHistory.enqueue(() => location.reload())
}

/** Shows a tab page as the user left it, and closes all pages above the tabs. */
export function switchTab(route: Route): void {
  if (!pageInfo(route).isTab) {
    log('router', `${route} is no tab page`)
    return
  }
  const tabs = [...inactiveTabs.value, ...stack.value.slice(0, 1)].filter(
    (page) => pageInfo(page.route).isTab,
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
  browserHistory.replace(page, hashOfPage(page))
}

/** Page with unsaved input or an open dialog on which the user has tapped the browser's back button. */
let pageLeftWithBrowser: Page | undefined

/**
 * Closes the top page, or the given number of pages. If there is no page below, opens the start page. But if the user leaves the
 * page with the browser's back button, opens the previous page of the browser's history, which still exists after a reload.
 */
export function back(count = 1): void {
  const pages = stack.value.slice(0, Math.max(stack.value.length - count, 1))
  const left = stack.value.length - pages.length
  if (left > 0) {
    showPages(pages, 'back')
    browserHistory.back(left)
  } else if (pageLeftWithBrowser === topPage.value) {
    browserHistory.back(1)
    browserHistory.enqueue(() => openPageFromHash(currentHistoryMark()))
  } else if (!pageInfo(currentRoute()).isTab) goHome()
}

/**
 * Leaves the page like the phone's back button, which warns the user before he loses unsaved input. To leave without a warning,
 * e.g. after saving, use `back`.
 */
export function goBackWithUnsavedWarning(): void {
  pageLeftWithBrowser = undefined
  const leave = pageBackHandler() ?? back
  leave()
}

/** Goes back to the last open page with this route. If there is no such page, replaces the top page with a new page. */
export function backTo(route: Route): void {
  const place = stack.value.map((page) => page.route).lastIndexOf(route)
  if (place < 0) redirect(route)
  else back(stack.value.length - 1 - place)
}

/**
 * Leaves the page after a delay, so that the user can read a toast first. Does nothing if he has already left the page. Actions
 * should wait for the returned promise, so that their buttons ignore further taps.
 */
export async function backAfterDelay(delay = 500, goBack: () => void = back): Promise<void> {
  const page = topPage.value
  await new Promise((resolve) => setTimeout(resolve, delay))
  if (topPage.value === page) goBack()
}

const goHome = () => (home === appSettings.entryPagePath ? switchTab(home) : relaunch(home))

/** Opens a page whose path comes from the back end, a notification or a scanned code. Returns whether the page exists. */
export function openPageAtPath(path: string, openWith: typeof open = open): boolean {
  const place = resolveRoute(path, currentRoute())
  if (place) openWith(place.route, place.query)
  else log('router', `no page at ${path.split('?')[0]}`)
  return Boolean(place)
}

/** Address of the link that has led to the login page because the user wasn't signed in. */
let linkBeforeLogin = ''

/** After the user has signed in, opens the page of the link that has led him to the login page. */
export function openLinkFromBeforeLogin(): void {
  const page = linkBeforeLogin && pageFromHash(null, linkBeforeLogin)
  linkBeforeLogin = ''
  if (page && !pageInfo(page.route).isTab) openAbove(page)
}

/**
 * Returns a new page for an address, by default the browser's. `mark` is the data of its history entry. It is missing if a link has
 * opened the address.
 */
function pageFromHash(mark: Pick<Page, 'isFromLink'> | null, hash = location.hash): Page | undefined {
  const target = hash.slice(1)
  const place = resolveRoute(target, appSettings.entryPagePath)
  if (!place) {
    log('router', `no page at ${target.split('?')[0]}`)
    return undefined
  }
  const isAdmitted = home === appSettings.entryPagePath || pageInfo(place.route).isOpenToGuests
  if (!isAdmitted) {
    if (!mark && place.route !== home) linkBeforeLogin = hash
    return createPage(home, {})
  }
  return { ...createPage(place.route, place.query), isFromLink: !mark || mark.isFromLink }
}

/** Opens the page in the browser's address, above the current page or instead of all pages. */
function openPageFromHash(mark: HistoryMark | null, { isNext = false } = {}): void {
  const page = pageFromHash(mark)
  if (!page) return browserHistory.back(1)
  if (isNext) showPages([...stack.value, page], 'forward')
  else {
    inactiveTabs.value = []
    showPages([page], 'none')
  }
  browserHistory.replace(page, hashOfPage(page))
}

/** Address of a page, whether a link has opened it, and the start page, which depends on the login. */
export interface PagePlace extends Pick<Page, 'isFromLink'> {
  hash: string
  home: Route
}

export const placeOf = (page: Page): PagePlace => ({
  hash: hashOfPage(page),
  isFromLink: page.isFromLink,
  home,
})

/**
 * Opens a page again after a restart of the app. Returns undefined if the page no longer exists, or if the user was signed in and
 * isn't any more.
 */
export function reopenPage(place: PagePlace): Page | undefined {
  if (place.home !== home) return undefined
  const page = pageFromHash(place, place.hash)
  if (page) redirectTo(page)
  return page
}

/** Updates the page stack after the user has navigated in the browser. */
function followBrowserHistory(mark: HistoryMark | null, before: number): void {
  const isNext = mark?.at === before + 1
  // If a dialog is open, the browser's back and forward buttons only close the dialog. The back button also warns about unsaved
  // input. The forward button needs no warning, because the current page stays open below the next one.
  const answer = mark && (isNext ? dialogBackHandler() : backHandler())
  pageLeftWithBrowser = answer && !isNext ? topPage.value : undefined
  if (answer) {
    // The browser has already moved to another history entry. The page stays open, so the browser has to return to the page's
    // entry.
    browserHistory.back(mark.at - before)
    return answer()
  }

  const known = stack.value.findIndex((page) => page.key === mark?.key)
  if (known >= 0) showPages(stack.value.slice(0, known + 1), 'back')
  else openPageFromHash(mark, { isNext })
}

/**
 * Opens the page in the browser's address. Pass `loginPage` if the user isn't signed in. He can then only open pages that need no
 * account.
 */
export function startRouter(loginPage?: Route): void {
  home = loginPage ?? appSettings.entryPagePath
  browserHistory = syncBrowserHistory(
    (mark, before, hasMoved) => {
      followBrowserHistory(mark, before)
      if (hasMoved) pageTransition.value = 'none'
    },
    () => ({ page: topPage.value!, address: hashOfPage(topPage.value!) }),
  )

  const page = (location.hash.length > 2 && pageFromHash(currentHistoryMark())) || createPage(home, {})
  showPages([page], 'none')
  browserHistory.replace(page, hashOfPage(page))
}
