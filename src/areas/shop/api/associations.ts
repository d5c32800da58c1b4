import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import type { AssociationStatus, ShopAssociation } from '../records/association'

export const applyAssocication = (data: { activeShopId: string; passiveShopId: string }) =>
  restRequest({ url: '/mall/shop/assocication/', method: 'POST', data })

/** Those that the shop `shopId` has applied for, or those that `passiveShopId` is to examine. */
export const associcationList = (
  params: Page & { shopId?: string; passiveShopId?: string; status: AssociationStatus },
): Promise<ReplyEnvelope<PagedReply<ShopAssociation> | null>> =>
  restRequest({ url: '/mall/shop/assocication/page', params })

export const getShopAssocicationDetail = (id: string): Promise<ReplyEnvelope<ShopAssociation | null>> =>
  restRequest({ url: path`/mall/shop/assocication/${id}` })

/** The answer of a shop to another one's application. */
interface ShopAnswerToAssociation {
  id: string
  /** 1 approves the application, 2 refuses it. */
  status: 1 | 2
  /** The reason for a refusal. */
  platformDesc: string
}

export const examineShopAssocication = (data: ShopAnswerToAssociation) =>
  restRequest({ url: '/mall/shop/assocication/examine', method: 'PUT', data })

export const deleteShopAssocication = (refusedApplicationId: string) =>
  restRequest({ url: path`/mall/shop/assocication/${refusedApplicationId}`, method: 'DELETE' })

/** Ends an active one. */
export const relieveShopAssocication = (id: string) =>
  restRequest({ url: path`/mall/shop/assocication/relieve/${id}`, method: 'PUT', data: null })
