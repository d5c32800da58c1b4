import { watch } from 'vue'
import { confirm, registerOverlay } from '@/platform/dialogs'
import { blurActiveField } from '@/platform/keyboard'
import { addLeaveQuestion } from '@/platform/leaveQuestions'
import type { LeaveQuestion } from '@/platform/leaveQuestions'
import { back, useIsPageVisible } from '@/platform/router'

/** Calls `leave` instead of closing the page when the user presses the back button of the phone or the title bar. */
export function useBackButton(leave: () => void): void {
  const shown = useIsPageVisible()
  watch(shown, (now, _, onCleanup) => now && onCleanup(registerOverlay(leave, { isPage: true })), {
    immediate: true,
  })
}

/**
 * Asks the user before leaving the page, also after a tap on the phone's back button. `question` returns the text, or undefined
 * if no question is needed. Several parts of a page can each have a question.
 */
export function useLeaveGuard(question: LeaveQuestion): void {
  const pageQuestions = addLeaveQuestion(question)
  useBackButton(async () => {
    blurActiveField()
    const text = [...pageQuestions].map((one) => one()).find(Boolean)
    if (!text || (await confirm(text, '离开'))) back()
  })
}
