import { hasInjectionContext, inject, nextTick } from 'vue'
import type { InjectionKey } from 'vue'
import { asksBeforeLeaving } from '@/components/page/useLeaveGuard'
import { isActionRunning } from '@/platform/dialogs'
import { logError } from '@/platform/log'
import { usePage } from '@/platform/router'
import type { Page } from '@/platform/router'

/** Whether a sheet would ask now before it closes, or keeps what is in it. */
export const sheetAsksBeforeClosingKey: InjectionKey<() => boolean> = Symbol('sheet')

const savedChecks = new WeakMap<Page, Set<() => boolean>>()

/** For a page whose rows are kept elsewhere, so that leaving it loses nothing: whether they are by now. */
export function registerSavedCheck(isSaved: () => boolean): void {
  if (!hasInjectionContext()) return
  const page = usePage()
  savedChecks.set(page, (savedChecks.get(page) ?? new Set()).add(isSaved))
}

/**
 * For a row that is typed into: call what this returns. Where neither its sheet nor its page would ask before that is lost,
 * somebody has forgotten `useUnsavedWarning`, or a `:draft`.
 */
export function useUnsavedCheck(lable: () => string, text: () => unknown): () => Promise<void> {
  const page = usePage()
  const isAskedInSheet = inject(sheetAsksBeforeClosingKey, () => false)
  const written = () => String(text() ?? '')
  const start = written()
  let isKnown = false

  return async () => {
    if (isKnown) return
    await nextTick()
    // What is being done leaves by itself.
    if (isActionRunning() || written() === start) return
    isKnown = true
    if (
      isAskedInSheet() ||
      asksBeforeLeaving(page) ||
      [...(savedChecks.get(page) ?? [])].some((isKept) => isKept())
    )
      return
    logError(`"${lable()}" is lost without a question by whoever leaves`, page.route)
  }
}
