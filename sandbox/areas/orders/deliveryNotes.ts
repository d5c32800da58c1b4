import type { Part } from '../../app.ts'
import { refuse } from '../../frame/refusal.ts'
import { scriptReply, sendJson } from '../../frame/replies.ts'
import { type Query, paged, select } from '../../frame/rows.ts'
import type { Note } from './deliveries.samples.ts'

/** Whom a list of notes can be narrowed to. */
export const customersOf = (notes: readonly Note[]) =>
  [...new Map(notes.map(({ user_id, nick_name }) => [user_id, nick_name]))].map(([user_id, nick_name]) => ({
    nick_name,
    user_id,
  }))

/** What a list shows of a note: its goods stand in its own record. */
export const shortNote = (note: Note) => ({ ...note, goods_list: undefined })

export const deliveryNotes: Part = (api, { deliveryNotes }) => {
  api.script<Query>('Inventory.getInventoryList', ({ fields }) => {
    const { status, shop_id, user_id, currentPage, perPage } = fields
    const notes = select(deliveryNotes.rows, { status, shop_id }).reverse()
    const { records, total } = paged(notes, { user_id, currentPage, perPage })
    return { list: records.map(shortNote), count: total, search_user_list: customersOf(notes) }
  })

  api.script<Query>('Inventory.getInventoryInfo', ({ fields }) => {
    const note = deliveryNotes.get(fields.id)
    return { inventory: shortNote(note), goods_list: note.goods_list }
  })

  api.script<Query>('Inventory.codeInventory', ({ fields: { id, shop_id } }) => {
    const note = deliveryNotes.rows.find((one) => one.id === id && one.shop_id === shop_id)
    if (!note) return refuse('发货单不存在')
    deliveryNotes.step(id, { status: 1 }, { status: 2 }, '该发货单已入库')
    return sendJson(scriptReply(0, '入库成功', null))
  })
}
