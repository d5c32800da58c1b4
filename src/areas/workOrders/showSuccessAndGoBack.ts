import { toast } from '@/platform/dialogs'
import { createEventChannel } from '@/platform/events'
import { backAfterDelay } from '@/platform/router'
import { storedRecord, storeValue } from '@/platform/storage'

/** Returns the index of the tab that was last selected in the work order list. */
export const storedWorkOrderTabIndex = (): number => Number(storedRecord<number>('tabCurrent') ?? 0) || 0
export const storeWorkOrderTabIndex = (index: number): void => void storeValue('tabCurrent', index)

/** Fires when a step of a work order is completed. */
export const stepDone = createEventChannel()

/** Shows a success message, then goes back to the previous page or calls `leave`. */
export async function showSuccessAndGoBack(leave?: () => void): Promise<void> {
  stepDone.emit()
  toast('操作成功')
  await backAfterDelay(1500, leave)
}
