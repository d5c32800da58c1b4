import { noAccount } from '@/api/account'
import { accepted, legacyUrlTable, legacyRequest } from '@/api/clients/legacy'
import type { LegacyReply } from '@/api/clients/legacy'
import { Refused } from '@/api/reply'
import type { Page } from '@/api/reply'
import type { Code } from '@/common/codes'
import { legacyUser, userInfo } from '@/store/records'
import type { InvoiceableOrder, InvoiceApplication } from '../records/invoice'

type Rows<Row> = LegacyReply<{ list?: Row[] | null } | null>

const ownId = () => legacyUser().user_id ?? userInfo().id

/** Without anybody's id the back end would list what everybody has asked for. */
function knownId() {
  const id = ownId()
  if (!id) throw new Refused(noAccount)
  return id
}

/** Those that a shop is to issue, or without one the user's own. */
export async function getInvoices({ current, size, ...filter }: Page & { status: Code; shop_id?: string }) {
  const own = filter.shop_id === undefined && { target_user_id: knownId() }
  const fields = { user_id: ownId(), page: current, size, ...own, ...filter }
  return accepted(legacyRequest<Rows<InvoiceApplication>>(legacyUrlTable.GET_INVOICE_APPLY_LIST, fields))
}

/** All of the user's orders that can have an invoice. */
export async function getInvoiceableOrders() {
  const user_id = knownId()
  const beside = { ifGetInfoOrderGoods: '1', ifGetInfoShop: '1', ableApplyInvoice: '1' }
  const fields = { user_id, buyer_id: user_id, ...beside }
  return accepted(legacyRequest<Rows<InvoiceableOrder>>(legacyUrlTable.ORDERMSG_LIST, fields))
}
