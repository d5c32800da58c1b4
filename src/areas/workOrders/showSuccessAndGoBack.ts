import { toast } from '@/platform/dialogs'
import { createEventChannel } from '@/platform/events'
import { backAfterDelay } from '@/platform/router'
import { storedRecord, storeValue } from '@/platform/storage'

/** The list's tab, by its place. */
export const storedWorkOrderTabIndex = (): number => Number(storedRecord<number>('tabCurrent') ?? 0) || 0
export const storeWorkOrderTabIndex = (index: number): void => void storeValue('tabCurrent', index)

/** An order has been taken on by a step. */
export const stepDone = createEventChannel()

/** Says that a step is done, and leaves its page: back, unless its order is elsewhere now. */
export async function showSuccessAndGoBack(leave?: () => void): Promise<void> {
  stepDone.emit()
  toast('操作成功')
  await backAfterDelay(1500, leave)
}
