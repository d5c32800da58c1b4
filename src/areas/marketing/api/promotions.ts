import { currentShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/clients/rest'
import { unwrap } from '@/api/reply'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { Code } from '@/common/codes'
import { path } from '@/common/query'
import type { PromotionPayload, Promotion } from '../records/promotion'

const url = '/mall/marketActivity'

/** Those of a type. Some back ends add those of the type that stands beside it. */
export const getPage = (
  params: Page & { type: Code; status: number },
): Promise<ReplyEnvelope<PagedReply<Promotion>>> =>
  restRequest({ url: `${url}/page`, params, shop: currentShopId })

/** Fetches a page of each type and joins the pages to one list of distinct promotions, the newest first. */
export async function getPromotionsOfTypes(
  params: Page & { types: readonly Code[]; status: number },
): Promise<{ data: { records: Promotion[]; total: number } }> {
  const { types, ...rest } = params
  const pages = await Promise.all(types.map((type) => unwrap(getPage({ ...rest, type }))))
  const rows = new Map(pages.flatMap((page) => page?.records ?? []).map((row) => [row.id, row]))
  const timeOf = ({ createTime }: Promotion) => createTime ?? ''
  const records = [...rows.values()].sort((one, other) => timeOf(other).localeCompare(timeOf(one)))
  // The longest list has the last page.
  return { data: { records, total: Math.max(...pages.map((page) => Number(page?.total ?? 0))) } }
}

export const getDetail = (id: string): Promise<ReplyEnvelope<Promotion | null>> =>
  restRequest({ url: path`/mall/marketActivity/${id}` })

export const addActivity = (data: PromotionPayload): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url, method: 'POST', data })

/** Changes an activity, or with the status alone ends it. */
export const editActivity = (
  data: (PromotionPayload & { id: string }) | { id: string; status: 3 },
): Promise<ReplyEnvelope<unknown>> => restRequest({ url, method: 'PUT', data })

export const delActivity = (promotionId: string): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: path`/mall/marketActivity/${promotionId}`, method: 'DELETE' })

/** What was ordered under an activity. */
export interface PromotionFigures {
  orderCount?: Code | null
  totalAmount?: Code | null
}

export const marketActivityData = (id: string): Promise<ReplyEnvelope<PromotionFigures | null>> =>
  restRequest({
    url: path`/mall/marketActivity/data/${id}`,
  })
