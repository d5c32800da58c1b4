import { requireSingleShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/clients/rest'
import { unwrap } from '@/api/reply'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { Code } from '@/common/codes'
import { path } from '@/common/query'
import type { PromotionPayload, Promotion } from '../records/promotion'

const url = '/mall/marketActivity'

/** Fetches the promotions of a type. Some back ends also return promotions of a related type. */
export const getPage = (
  params: Page & { type: Code; status: number },
): Promise<ReplyEnvelope<PagedReply<Promotion>>> =>
  restRequest({ url: `${url}/page`, params, shop: requireSingleShopId })

/** Fetches one page of promotions for each type and merges these pages into one list without duplicates, newest first. */
export async function getPromotionsOfTypes(
  params: Page & { types: readonly Code[]; status: number },
): Promise<{ data: { records: Promotion[]; total: number } }> {
  const { types, ...rest } = params
  const pages = await Promise.all(types.map((type) => unwrap(getPage({ ...rest, type }))))
  const rows = new Map(pages.flatMap((page) => page?.records ?? []).map((row) => [row.id, row]))
  const timeOf = ({ createTime }: Promotion) => createTime ?? ''
  const records = [...rows.values()].sort((one, other) => timeOf(other).localeCompare(timeOf(one)))
  // The lists of all types are loaded together, so the longest list determines the number of pages.
  return { data: { records, total: Math.max(...pages.map((page) => Number(page?.total ?? 0))) } }
}

export const getDetail = (id: string): Promise<ReplyEnvelope<Promotion | null>> =>
  restRequest({ url: path`/mall/marketActivity/${id}` })

export const addActivity = (data: PromotionPayload): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url, method: 'POST', data })

/** Changes a promotion. If the request contains only the id and status 3, the promotion ends. */
export const editActivity = (
  data: (PromotionPayload & { id: string }) | { id: string; status: 3 },
): Promise<ReplyEnvelope<unknown>> => restRequest({ url, method: 'PUT', data })

export const delActivity = (promotionId: string): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: path`/mall/marketActivity/${promotionId}`, method: 'DELETE' })

/** Number and total amount of the orders in a promotion. */
export interface PromotionFigures {
  orderCount?: Code | null
  totalAmount?: Code | null
}

export const marketActivityData = (id: string): Promise<ReplyEnvelope<PromotionFigures | null>> =>
  restRequest({
    url: path`/mall/marketActivity/data/${id}`,
  })
