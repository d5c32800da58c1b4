import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import type { AssociationStatus, ShopAssociation } from '../records/association'

export const applyAssocication = (data: { activeShopId: string; passiveShopId: string }) =>
  restRequest({ url: '/mall/shop/assocication/', method: 'POST', data })

/**
 * Loads agreements between shops to accept each other's cards, and applications for them. `shopId`: sent by this shop,
 * `passiveShopId`: received by this shop.
 */
export const associcationList = (
  params: Page & { shopId?: string; passiveShopId?: string; status: AssociationStatus },
): Promise<ReplyEnvelope<PagedReply<ShopAssociation> | null>> =>
  restRequest({ url: '/mall/shop/assocication/page', params })

export const getShopAssocicationDetail = (id: string): Promise<ReplyEnvelope<ShopAssociation | null>> =>
  restRequest({ url: path`/mall/shop/assocication/${id}` })

/** Decision about another shop's application to accept each other's cards ("joint shops"). */
interface ShopAnswerToAssociation {
  id: string
  /** 1: approved, 2: refused. */
  status: 1 | 2
  /** Reason for a refusal. */
  platformDesc: string
}

export const examineShopAssocication = (data: ShopAnswerToAssociation) =>
  restRequest({ url: '/mall/shop/assocication/examine', method: 'PUT', data })

export const deleteShopAssocication = (refusedApplicationId: string) =>
  restRequest({ url: path`/mall/shop/assocication/${refusedApplicationId}`, method: 'DELETE' })

/** Ends the agreement between two shops to accept each other's cards. */
export const relieveShopAssocication = (id: string) =>
  restRequest({ url: path`/mall/shop/assocication/relieve/${id}`, method: 'PUT', data: null })
