import { toast } from '@/platform/dialogs'
import { backSoon } from '@/platform/router'
import { readRecord, write } from '@/platform/storage'

/** The list's tab, by its place. The step pages know it, too: after a step the order stands one tab further on. */
export const storedTab = () => Number(readRecord<number>('tabCurrent') ?? 0) || 0
export const saveTab = (place: number) => void write('tabCurrent', place)

/** Says that a step is done, and leaves its page. */
export async function finishStep({ toNextTab = false } = {}): Promise<void> {
  if (toNextTab) saveTab(storedTab() + 1)
  toast('操作成功')
  await backSoon(1500)
}
