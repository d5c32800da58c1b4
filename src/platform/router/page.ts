import { hasInjectionContext, inject, onMounted, provide, watch } from 'vue'
import type { ComputedRef, InjectionKey } from 'vue'
import { parseJsonParam } from '@/common/query'
import type { Query } from '@/common/query'
import type { PageLocation } from './address'

/** An open page. The stack can contain several pages with the same route. */
export interface Page extends PageLocation {
  readonly key: number
  /** Data passed by the page that opened this one. */
  readonly openerData?: unknown
  /** Whether a link has opened the page, and not the app. Strangers can write any parameters into a link. */
  readonly isFromLink?: boolean
}

interface PageContext {
  page: Page
  /** Whether the page is visible. False if the page is below another page or in a hidden tab. */
  shown: ComputedRef<boolean>
}

const pageContextKey: InjectionKey<PageContext> = Symbol('page')

export const providePage = (value: PageContext) => provide(pageContextKey, value)

/**
 * Returns the page of this component. Its `query` has the parameters with which the page was opened. Read only ids and codes from
 * it, and texts and amounts with `useTrustedQuery`.
 */
export const usePage = (): Page => inject(pageContextKey)!.page

/**
 * Returns the parameters with which the app has opened the page, also after a reload. Empty if a link has opened the page, because
 * strangers can write invented texts and amounts into a link.
 */
export function useTrustedQuery(): Query {
  const { isFromLink, query } = usePage()
  return isFromLink ? {} : query
}

/**
 * Returns the `openerData` that another page has passed to `open`. Returns undefined after a reload, or if the page was opened by
 * its address.
 * Notifications can't pass `openerData`. They pass a record as JSON in a query parameter. `name` is this parameter's name. Records in
 * links are ignored.
 */
export function useOpenerData<Value>(name = ''): Value | undefined {
  const { openerData } = usePage()
  if (openerData !== undefined) return openerData as Value
  const record = parseJsonParam<Value>(useTrustedQuery()[name])
  return record && typeof record === 'object' ? record : undefined
}

/** Whether the page of this component is visible. */
export const useIsPageVisible = (): ComputedRef<boolean> => inject(pageContextKey)!.shown

/** Calls `run` when the page opens and each time the user returns to it. */
export function onShow(run: () => void): void {
  const { shown } = inject(pageContextKey)!
  onMounted(() => shown.value && run())
  watch(shown, (now) => now && run())
}

/** Calls `run` each time the user returns to the page. Outside of pages, `run` is never called and `isVisible` returns false. */
export function onReturn(run: () => void): { isVisible: () => boolean } {
  const shown = hasInjectionContext() ? inject(pageContextKey, undefined)?.shown : undefined
  if (shown) watch(shown, (now) => now && run())
  return { isVisible: () => Boolean(shown?.value) }
}

/** Calls `run` each time another page or tab covers this page. To clean up when the page closes, use `onUnmounted`. */
export function onHide(run: () => void): void {
  watch(inject(pageContextKey)!.shown, (now) => !now && run())
}
