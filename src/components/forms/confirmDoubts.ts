import { confirm } from '@/platform/dialogs'

type Doubt = string | false | undefined
/** Texts that describe suspicious values. False or undefined: the values are fine. */
export type Doubts = Doubt | Doubt[]

export const joinDoubts = (doubts: Doubts): string => [...new Set([doubts].flat())].filter(Boolean).join('，')

/**
 * Asks the user to confirm suspicious values, e.g. numbers that contradict each other. Returns true without asking if there are
 * none, and false if the user doesn't agree. `confirmText` is the label of the button.
 */
export async function confirmDoubts(doubts: Doubts, confirmText = '保存'): Promise<boolean> {
  const doubt = joinDoubts(doubts)
  return !doubt || confirm(`${doubt}，确定要${confirmText}吗？`, confirmText)
}
