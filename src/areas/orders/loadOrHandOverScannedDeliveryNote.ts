import { tryBriefly } from '@/components/requests/lostAnswers'
import { toast } from '@/platform/dialogs'
import { openCodeScanner } from '@/platform/scanner'
import { getDeliveryNoteDetail } from './api/deliveryNotes'
import { loadOrHandOverNote } from './api/loadingPlans'
import { changeAndVerifyDeliveryNoteStatus } from './changeAndVerifyLoadingPlanStatus'
import { describeDeliveryNote, parseDeliveryNoteId } from './records/delivery'

/** 3: loaded in the warehouse, 5: handed over to the customer */
type LoadedOrHandedOver = 3 | 5

/** Scans the QR code of a delivery note, then adds the delivery note to the loading plan or marks it as handed over. */
export async function loadOrHandOverScannedDeliveryNote(
  planId: string,
  newStatus: LoadedOrHandedOver,
  refresh: () => void,
): Promise<void> {
  const text = await openCodeScanner()
  if (text === undefined) return
  const id = parseDeliveryNoteId(text)
  if (!id) return toast('这不是发货单的二维码')
  // The user hasn't chosen the parcel from a list, so the success message describes it.
  const detail = tryBriefly(() => getDeliveryNoteDetail(id))
  await changeAndVerifyDeliveryNoteStatus(planId, [id], newStatus, () => loadOrHandOverNote(planId, id))
  refresh()
  const note = (await detail)?.data?.inventory
  const description = note?.nick_name ? describeDeliveryNote(note) : `发货单${id}`
  toast(`${newStatus === 3 ? '装车' : '出库'}成功：${description}`)
}
