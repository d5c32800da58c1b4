import { onScopeDispose, watch } from 'vue'
import { confirm, registerOverlay } from '@/platform/dialogs'
import { blurActiveField } from '@/platform/keyboard'
import { back, openPages, usePage, useIsPageVisible } from '@/platform/router'
import type { Page } from '@/platform/router'

/** Calls `leave` instead of closing the page when the user presses the back button of the phone or the title bar. */
export function useBackButton(leave: () => void): void {
  const shown = useIsPageVisible()
  watch(shown, (now, _, onCleanup) => now && onCleanup(registerOverlay(leave, { isPage: true })), {
    immediate: true,
  })
}

type LeaveQuestion = () => string | false | undefined
const questionsByPage = new WeakMap<Page, Set<LeaveQuestion>>()

/** Whether the app would now ask the user before leaving the page, e.g. because of unsaved input. */
export const asksBeforeLeaving = (page: Page): boolean =>
  [...(questionsByPage.get(page) ?? [])].some((question) => question())

/** Whether the app would ask the user before leaving one of the open pages. */
export const hasUnsavedInput = (): boolean => openPages.value.some(asksBeforeLeaving)

/**
 * Adds a question that `useLeaveGuard` asks before the user leaves the page, e.g. because of unsaved input. If no part of the
 * page calls `useLeaveGuard`, the back button closes the page without asking. `question` returns the text, or undefined if no
 * question is needed. Returns the questions of all parts of the page.
 */
export function addQuestionToLeaveGuard(question: LeaveQuestion): Set<LeaveQuestion> {
  const page = usePage()
  const pageQuestions = questionsByPage.get(page) ?? new Set()
  questionsByPage.set(page, pageQuestions.add(question))
  onScopeDispose(() => pageQuestions.delete(question))
  return pageQuestions
}

/**
 * Asks the user before leaving the page, also after a tap on the phone's back button. `question` returns the text, or undefined
 * if no question is needed. Several parts of a page can each have a question.
 */
export function useLeaveGuard(question: LeaveQuestion): void {
  const pageQuestions = addQuestionToLeaveGuard(question)
  useBackButton(async () => {
    blurActiveField()
    const text = [...pageQuestions].map((one) => one()).find(Boolean)
    if (!text || (await confirm(text, '离开'))) back()
  })
}
