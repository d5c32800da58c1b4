import { onScopeDispose } from 'vue'
import { openPages, usePage } from './router'
import type { Page } from './router'

/** Returns the question for a user who wants to leave the page, or undefined if no question is needed. */
export type LeaveQuestion = () => string | false | undefined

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
export function addLeaveQuestion(question: LeaveQuestion): Set<LeaveQuestion> {
  const page = usePage()
  const pageQuestions = questionsByPage.get(page) ?? new Set()
  questionsByPage.set(page, pageQuestions.add(question))
  onScopeDispose(() => pageQuestions.delete(question))
  return pageQuestions
}
