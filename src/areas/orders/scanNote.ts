import { toast } from '@/platform/dialogs'
import { scan } from '@/platform/scanner'
import { loadingOneInvoice } from './api/loadingPlans'
import { moveNotes } from './movePlan'
import { noteIn } from './records/delivery'

/** Scans the code of a note for a plan: in the warehouse that loads it, which is 3, on the road it is handed over, 5. */
export async function scanNote(planId: string, status: 3 | 5, refresh: () => void): Promise<void> {
  const text = await scan()
  if (text === undefined) return
  const id = noteIn(text)
  if (!id) return toast('这不是发货单的二维码')
  await moveNotes(planId, [id], status, () => loadingOneInvoice(planId, id))
  refresh()
}
