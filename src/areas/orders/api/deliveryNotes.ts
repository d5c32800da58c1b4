/*
 * Reads delivery notes through the delivery client, either a page of them for one status or a
 * single note with its goods. Both requests are marked as not writing. For the list, `current` and
 * `size` are sent as `currentPage` and `perPage`.
 */
import { deliveryRequest } from '@/api/clients/delivery'
import type { Page, ScriptReply } from '@/api/reply'
import type { DeliveryNote, CustomerOption } from '../records/delivery'

interface DeliveryNoteList {
  list: DeliveryNote[] | null
  count: number
  search_user_list: CustomerOption[] | null
}

/** Returns a page of delivery notes. With an empty `user_id`, returns the delivery notes of all customers. */
export const getDeliveryNotes = ({
  status,
  current,
  size,
  user_id,
}: Page & { status: number; user_id: CustomerOption['user_id'] }): Promise<ScriptReply<DeliveryNoteList>> =>
  deliveryRequest(
    'Inventory.getInventoryList',
    { status, currentPage: current, perPage: size, user_id },
    { writes: false },
  )

interface DeliveryNoteDetail {
  inventory: DeliveryNote
  /**
   * The quantity can arrive as text, so convert it before calculating with it.
   */
  goods_list: { spu_name: string; now_quantity: number | string }[] | null
}

export const getDeliveryNoteDetail = (deliveryNoteId: string): Promise<ScriptReply<DeliveryNoteDetail>> =>
  deliveryRequest('Inventory.getInventoryInfo', { id: deliveryNoteId }, { writes: false })
