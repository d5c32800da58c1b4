import { confirm } from '@/platform/dialogs'

type Doubt = string | false | undefined

/** Figures that contradict each other may be a slip, or what the user wants: he is asked. Without a doubt it goes on. */
export async function confirmDoubts(doubts: Doubt | Doubt[], confirmText = '保存'): Promise<boolean> {
  const doubt = [doubts].flat().filter(Boolean).join('，')
  return !doubt || confirm(`${doubt}，确定要${confirmText}吗？`, confirmText)
}
