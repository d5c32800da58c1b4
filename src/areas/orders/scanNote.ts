import { checkReply } from '@/api/reply'
import { toast } from '@/platform/dialogs'
import { scan } from '@/platform/scanner'
import { loadingOneInvoice } from './api/loadingPlans'
import { noteIn } from './records/delivery'

/** Scans the code of a note for a plan: in the warehouse that loads it, on the road it is handed over. */
export async function scanNote(planId: string, refresh: () => void): Promise<void> {
  const text = await scan()
  if (text === undefined) return
  const id = noteIn(text)
  if (!id) return toast('这不是发货单的二维码')
  const reply = await loadingOneInvoice(planId, id)
  // Also after a refusal: the list says where the note stands now.
  refresh()
  checkReply(reply)
}
