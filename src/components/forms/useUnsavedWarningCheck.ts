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

/** For pages that keep their input elsewhere, so that nothing is lost without a warning: turns off the log entry while that is so. */
export function suppressMissingUnsavedWarningLog(isKeptElsewhere: () => boolean): void {
  if (!hasInjectionContext()) return
  const page = usePage()
  savedChecks.set(page, (savedChecks.get(page) ?? new Set()).add(isKeptElsewhere))
}

/**
 * Finds pages without `useUnsavedWarning` and sheets without `:draft`. Call the returned function after each input: it logs an error
 * if the user could leave without a warning and lose the text.
 */
export function useUnsavedWarningCheck(
  fieldLabel: () => string,
  fieldText: () => unknown,
): () => Promise<void> {
  const page = usePage()
  const isAskedInSheet = inject(sheetAsksBeforeClosingKey, () => false)
  const written = () => String(fieldText() ?? '')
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
    logError(`"${fieldLabel()}" is lost without a question by whoever leaves`, page.route)
  }
}
