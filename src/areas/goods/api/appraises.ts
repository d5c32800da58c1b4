import { shownShopId } from '@/api/chosenShop'
import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { config } from '@/config'
import type { GoodsReview } from '../records/goodsReview'

export const getPage = (
  params: Page & { descs: string; nickName?: string },
): Promise<ReplyEnvelope<PagedReply<GoodsReview>>> =>
  restRequest({ url: config.endpoints.reviews, params, shop: shownShopId })

/** Stores the shop's reply to a customer's review. The request contains the whole review. */
export const putObj = (reviewWithReply: GoodsReview): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: config.endpoints.review, method: 'PUT', data: reviewWithReply })
