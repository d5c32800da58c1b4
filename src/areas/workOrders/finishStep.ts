import { toast } from '@/platform/dialogs'
import { channel } from '@/platform/events'
import { backSoon } from '@/platform/router'
import { readRecord, write } from '@/platform/storage'

/** The list's tab, by its place. */
export const storedTab = () => Number(readRecord<number>('tabCurrent') ?? 0) || 0
export const saveTab = (index: number) => void write('tabCurrent', index)

/** An order has been taken on by a step. */
export const stepDone = channel()

/** Says that a step is done, and leaves its page: back, unless its order is elsewhere now. */
export async function finishStep(leave?: () => void): Promise<void> {
  stepDone.emit()
  toast('操作成功')
  await backSoon(1500, leave)
}
