import { confirm } from '@/platform/dialogs'

type Doubt = string | false | undefined
export type Doubts = Doubt | Doubt[]

export const joinDoubts = (doubts: Doubts): string => [...new Set([doubts].flat())].filter(Boolean).join('，')

/**
 * Asks the user to confirm suspicious values, e.g. numbers that contradict each other. Returns true without asking if there are
 * none.
 */
export async function confirmDoubts(doubts: Doubts, confirmText = '保存'): Promise<boolean> {
  const doubt = joinDoubts(doubts)
  return !doubt || confirm(`${doubt}，确定要${confirmText}吗？`, confirmText)
}
