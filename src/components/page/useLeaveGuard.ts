import { onScopeDispose, watch } from 'vue'
import { confirm, registerOverlay } from '@/platform/dialogs'
import { blurActiveField } from '@/platform/keyboard'
import { back, usePage, useIsPageVisible } from '@/platform/router'
import type { Page } from '@/platform/router'

/** What the phone's way back does on a page that must not simply close. */
export function useBackButton(leave: () => void): void {
  const shown = useIsPageVisible()
  watch(shown, (now, _, onCleanup) => now && onCleanup(registerOverlay(leave, { isPage: true })), {
    immediate: true,
  })
}

type LeaveQuestion = () => string | false | undefined
const questionsByPage = new WeakMap<Page, Set<LeaveQuestion>>()

/** Whether the user would be asked now before he leaves the page. */
export const asksBeforeLeaving = (page: Page): boolean =>
  [...(questionsByPage.get(page) ?? [])].some((question) => question())

/** For a part of a page that holds what is not kept yet. `question` is empty while nothing can be lost. */
export function addQuestionToLeaveGuard(question: LeaveQuestion): Set<LeaveQuestion> {
  const page = usePage()
  const pageQuestions = questionsByPage.get(page) ?? new Set()
  questionsByPage.set(page, pageQuestions.add(question))
  onScopeDispose(() => pageQuestions.delete(question))
  return pageQuestions
}

/** The same, and the phone's way back asks first. Several parts of one page can each have their own. */
export function useLeaveGuard(question: LeaveQuestion): void {
  const pageQuestions = addQuestionToLeaveGuard(question)
  useBackButton(async () => {
    blurActiveField()
    const text = [...pageQuestions].map((one) => one()).find(Boolean)
    if (!text || (await confirm(text, '离开'))) back()
  })
}
