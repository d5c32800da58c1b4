import { onScopeDispose, watch } from 'vue'
import { confirm, registerOverlay } from '@/platform/dialogs'
import { leaveField } from '@/platform/keyboard'
import { back, usePage, useShown } from '@/platform/router'
import type { Page } from '@/platform/router'

/** What the phone's way back does on a page that must not simply close. */
export function useBackButton(leave: () => void): void {
  const shown = useShown()
  watch(shown, (now, _, onCleanup) => now && onCleanup(registerOverlay(leave, true)), { immediate: true })
}

type Question = () => string | false | undefined
const questions = new WeakMap<Page, Set<Question>>()

/** Whether the user would be asked now before he leaves the page. */
export const wouldAsk = (page: Page): boolean =>
  [...(questions.get(page) ?? [])].some((question) => question())

/** For a part of a page that holds what is not kept yet. `question` is empty while nothing can be lost. */
export function noteQuestion(question: Question): Set<Question> {
  const page = usePage()
  const asked = questions.get(page) ?? new Set()
  questions.set(page, asked.add(question))
  onScopeDispose(() => asked.delete(question))
  return asked
}

/** The same, and the phone's way back asks first. Several parts of one page can each have their own. */
export function useLeaveGuard(question: Question): void {
  const asked = noteQuestion(question)
  useBackButton(async () => {
    leaveField()
    const text = [...asked].map((one) => one()).find(Boolean)
    if (!text || (await confirm(text, '离开'))) back()
  })
}
