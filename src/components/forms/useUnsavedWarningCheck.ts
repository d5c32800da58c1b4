import { hasInjectionContext, inject, nextTick } from 'vue'
import type { InjectionKey } from 'vue'
import { isActionRunning } from '@/platform/dialogs'
import { asksBeforeLeaving } from '@/platform/leaveQuestions'
import { logError } from '@/platform/log'
import { usePage } from '@/platform/router'
import type { Page } from '@/platform/router'

/**
 * Injection key of a function that each `FormSheet` provides. The function returns true if the sheet keeps the user's input or
 * warns before discarding it.
 */
export const sheetAsksBeforeClosingKey: InjectionKey<() => boolean> = Symbol('sheet')

const savedChecks = new WeakMap<Page, Set<() => boolean>>()

/**
 * For pages that store the user's input elsewhere and therefore need no warning. Prevents `useUnsavedWarningCheck` from logging
 * an error while `isKeptElsewhere` returns true.
 */
export function suppressMissingUnsavedWarningLog(isKeptElsewhere: () => boolean): void {
  if (!hasInjectionContext()) return
  const page = usePage()
  savedChecks.set(page, (savedChecks.get(page) ?? new Set()).add(isKeptElsewhere))
}

/**
 * Helps developers to find pages without `useUnsavedWarning` and sheets without `:draft`. Call the returned function after each
 * input. It logs an error if the user could leave the page without a warning and lose the text.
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
    // A running action can close the page, e.g. after saving. In that case, no warning is needed.
    if (isActionRunning() || written() === start) return
    isKnown = true
    if (
      isAskedInSheet() ||
      asksBeforeLeaving(page) ||
      [...(savedChecks.get(page) ?? [])].some((isKept) => isKept())
    )
      return
    logError(`The page doesn't warn about unsaved input in "${fieldLabel()}"`, page.route)
  }
}
