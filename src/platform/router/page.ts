import { hasInjectionContext, inject, onMounted, provide, watch } from 'vue'
import type { ComputedRef, InjectionKey } from 'vue'
import { parseJsonParam } from '@/common/query'
import type { Page } from '.'

interface PageContext {
  page: Page
  /** True while the page can be seen: neither below another page nor behind another tab. */
  shown: ComputedRef<boolean>
}

const pageContextKey: InjectionKey<PageContext> = Symbol('page')

export const providePage = (value: PageContext) => provide(pageContextKey, value)

/** The page that this component belongs to; its `query` is what it was opened with. */
export const usePage = (): Page => inject(pageContextKey)!.page

/**
 * What the page below has handed over with `open`. A page that was opened by its address, or reloaded, has nothing. A target
 * from outside, such as that of a notice, may bring the record as JSON text: under `name` in its query.
 */
export function useOpenerData<Value>(name = ''): Value | undefined {
  const { openerData, query } = usePage()
  if (openerData !== undefined) return openerData as Value
  const record = parseJsonParam<Value>(query[name])
  return record && typeof record === 'object' ? record : undefined
}

/** Whether that page can be seen. */
export const useIsPageVisible = (): ComputedRef<boolean> => inject(pageContextKey)!.shown

/** Runs when the page is first shown and on every return to it. */
export function onShow(run: () => void): void {
  const { shown } = inject(pageContextKey)!
  onMounted(() => shown.value && run())
  watch(shown, (now) => now && run())
}

/** Runs on every return to the page. Outside of pages it never runs, and `isVisible` is false. */
export function onReturn(run: () => void): { isVisible: () => boolean } {
  const shown = hasInjectionContext() ? inject(pageContextKey, undefined)?.shown : undefined
  if (shown) watch(shown, (now) => now && run())
  return { isVisible: () => Boolean(shown?.value) }
}

/** Runs whenever another page or tab covers this one. What must end with the page belongs into `onUnmounted`. */
export function onHide(run: () => void): void {
  watch(inject(pageContextKey)!.shown, (now) => !now && run())
}
