/*
 * Lists delivery notes, shows a single one with its goods, and books parcels into the warehouse.
 * All three endpoints work on the shared `deliveryNotes` table, so a booked parcel appears under
 * its new status in the next list.
 */
import type { EndpointGroup } from '../../api.ts'
import { type Query, paginate, filterAndSort } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { scriptReply, jsonResponse } from '../../framework/replies.ts'
import type { DeliveryNote } from './deliveries.samples.ts'

/** Returns the customers of the delivery notes, each customer once. The app uses this list as a filter. */
export const distinctCustomers = (notes: readonly DeliveryNote[]): { nick_name: string; user_id: string }[] =>
  [...new Map(notes.map(({ user_id, nick_name }) => [user_id, nick_name]))].map(([user_id, nick_name]) => ({
    nick_name,
    user_id,
  }))

/** Returns a delivery note without its goods, because the app's lists don't show the goods. */
export const withoutGoodsList = (note: DeliveryNote) => ({ ...note, goods_list: undefined })

export const deliveryNoteEndpoints: EndpointGroup = (api, { deliveryNotes }) => {
  api.script<Query>('Inventory.getInventoryList', ({ fields }) => {
    const { status, shop_id, user_id, currentPage, perPage } = fields
    const notes = filterAndSort(deliveryNotes.rows, { status, shop_id }).reverse()
    // The customer filter is applied only here, after `notes` has been built. `search_user_list`
    // therefore still offers all customers with the chosen status and shop when one of them is
    // selected.
    const { records, total } = paginate(notes, { user_id, currentPage, perPage })
    return { list: records.map(withoutGoodsList), count: total, search_user_list: distinctCustomers(notes) }
  })

  api.script<Query>('Inventory.getInventoryInfo', ({ fields }) => {
    const note = deliveryNotes.get(fields.id)
    return { inventory: withoutGoodsList(note), goods_list: note.goods_list }
  })

  api.script<Query>('Inventory.codeInventory', ({ fields: { id, shop_id } }) => {
    const note = deliveryNotes.rows.find((one) => one.id === id && one.shop_id === shop_id)
    if (!note) return refuse('发货单不存在')
    // Only a note with status 1 may move to 2. Booking the same parcel again gets the message that
    // it is already in the warehouse.
    deliveryNotes.changeIf(id, { status: 1 }, { status: 2 }, '该发货单已入库')
    return jsonResponse(scriptReply(0, '入库成功', null))
  })
}
