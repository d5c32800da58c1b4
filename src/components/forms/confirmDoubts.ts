import { confirm } from '@/platform/dialogs'

type Doubt = string | false | undefined

/**
 * Asks the user to confirm suspicious values, e.g. numbers that contradict each other. Returns true without asking if there are
 * none.
 */
export async function confirmDoubts(doubts: Doubt | Doubt[], confirmText = '保存'): Promise<boolean> {
  const doubt = [doubts].flat().filter(Boolean).join('，')
  return !doubt || confirm(`${doubt}，确定要${confirmText}吗？`, confirmText)
}
