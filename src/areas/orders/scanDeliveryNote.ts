import { toast } from '@/platform/dialogs'
import { openCodeScanner } from '@/platform/scanner'
import { loadOrHandOverNote } from './api/loadingPlans'
import { changeDeliveryNoteStatus } from './changeLoadingPlanStatus'
import { parseDeliveryNoteId } from './records/delivery'

/** Scans the code of a note for a plan: in the warehouse that loads it, which is 3, on the road it is handed over, 5. */
export async function scanDeliveryNote(planId: string, status: 3 | 5, refresh: () => void): Promise<void> {
  const text = await openCodeScanner()
  if (text === undefined) return
  const id = parseDeliveryNoteId(text)
  if (!id) return toast('这不是发货单的二维码')
  await changeDeliveryNoteStatus(planId, [id], status, () => loadOrHandOverNote(planId, id))
  refresh()
}
