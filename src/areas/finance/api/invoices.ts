import { noAccountMessage } from '@/api/account'
import { checkLegacyReply, legacyUrlTable, legacyRequest } from '@/api/clients/legacy'
import type { LegacyReply } from '@/api/clients/legacy'
import { ReplyError } from '@/api/reply'
import type { Page } from '@/api/reply'
import type { Code } from '@/common/codes'
import { storedLegacyLogin, consumerAccount } from '@/store/records'
import type { InvoiceableOrder, InvoiceApplication } from '../records/invoice'

type ListReply<Row> = LegacyReply<{ list?: Row[] | null } | null>

const ownUserId = () => storedLegacyLogin().user_id ?? consumerAccount().id

/** Returns the user's id and throws if there is none, because the back end finds the user's records by this id. */
function requireUserId() {
  const id = ownUserId()
  if (!id) throw new ReplyError(noAccountMessage)
  return id
}

/**
 * Loads a page of the invoice applications sent to a shop. If `shop_id` is missing, loads the applications that the user has
 * sent.
 */
export async function getInvoiceApplications({
  current,
  size,
  ...filter
}: Page & { status: Code; shop_id?: string }): Promise<
  LegacyReply<{ list?: InvoiceApplication[] | null | undefined } | null>
> {
  const own = filter.shop_id === undefined && { target_user_id: requireUserId() }
  const fields = { user_id: ownUserId(), page: current, size, ...own, ...filter }
  return checkLegacyReply(
    legacyRequest<ListReply<InvoiceApplication>>(legacyUrlTable.GET_INVOICE_APPLY_LIST, fields),
  )
}

/** Loads all of the user's orders for which an invoice can be requested. */
export async function getOwnInvoiceableOrders(): Promise<
  LegacyReply<{ list?: InvoiceableOrder[] | null | undefined } | null>
> {
  const user_id = requireUserId()
  const beside = { ifGetInfoOrderGoods: '1', ifGetInfoShop: '1', ableApplyInvoice: '1' }
  const fields = { user_id, buyer_id: user_id, ...beside }
  return checkLegacyReply(legacyRequest<ListReply<InvoiceableOrder>>(legacyUrlTable.ORDERMSG_LIST, fields))
}
