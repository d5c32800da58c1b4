import { pageQueryText, parseQuery } from '@/common/query'
import type { PageQuery, Query } from '@/common/query'
import { isRoute } from '@/pages'
import type { Route } from '@/pages'

export interface PageLocation {
  route: Route
  query: Query
}

/** Returns the address of a page in the browser: `#/<route>?<query>`. */
export function pageHash(route: Route, query: PageQuery): string {
  const text = pageQueryText(query)
  return `#/${route}${text && `?${text}`}`
}

/**
 * Returns the page for an address inside the app. "/route?a=1" is absolute. "./page" and "page" are relative to the folder of the
 * current page. Upper and lower case matter. Returns undefined if the page doesn't exist.
 */
export function resolveRoute(target: string, currentRoute: Route): PageLocation | undefined {
  const at = target.indexOf('?')
  const path = at < 0 ? target : target.slice(0, at)
  const parts = path.startsWith('/') ? [] : currentRoute.split('/').slice(0, -1)
  for (const part of path.replace(/^\//, '').split('/')) {
    if (part === '..') parts.pop()
    else if (part !== '.') parts.push(part)
  }
  const route = parts.join('/')
  return isRoute(route) ? { route, query: parseQuery(at < 0 ? '' : target.slice(at + 1)) } : undefined
}
