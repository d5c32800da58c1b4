import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { OrderInfo } from '@/areas/orders/records/orderInfo'
import { path } from '@/common/query'
import type {
  ConsignedGoods,
  ConsignedGoodsPayload,
  ConsignmentOffer,
  GoodsOfferedByOtherShop,
} from '../records/consignedGoods'

/** Fetches goods of other shops that the shop `shopId` can resell. */
export const getConsignmentGoodsSpuPage = (
  params: Page & { shopId?: string; searchValue?: string },
): Promise<ReplyEnvelope<PagedReply<GoodsOfferedByOtherShop>>> =>
  restRequest({ url: '/mall/consignment/goodsSpu/list/page', params })

/** Fetches goods of other shops that the shop `shopId` already resells. */
export const getConsignmentGoodsSpuConsignment = (
  params: Page & { shopId?: string; shelf: 0 | 1; searchValue?: string; goodsType?: number },
): Promise<ReplyEnvelope<PagedReply<ConsignedGoods>>> =>
  restRequest({ url: '/mall/consignment/goodsSpu/shop/consignment', params })

/**
 * Fetches the price and SKUs of goods that shops can resell. Accepts the id of the supplying shop's goods or of a reselling
 * shop's copy.
 */
export const getConsignmentGoodsSpuShop = (
  marketOrConsignedGoodsId: string,
): Promise<ReplyEnvelope<ConsignmentOffer | null>> =>
  restRequest({ url: path`/mall/consignment/goodsSpu/shop/${marketOrConsignedGoodsId}` })

/** Adds goods of another shop to the user's shop, which resells them. */
export const getConsignmentGoodsSpuSelected = (
  data: ConsignedGoodsPayload,
): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/consignment/goodsSpu/selected', method: 'POST', data })

/** Changes goods that the shop resells for another shop. */
export const putConsignmentGoodsSpuUpdateSave = (
  data: ConsignedGoodsPayload & { id: string },
): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/consignment/goodsSpu/shop/updateSave', method: 'PUT', data })

export const getOrderinfoConsignmentOrderPage = (
  params: Page & { shopId?: string; status?: number | string; orderNo?: string },
): Promise<ReplyEnvelope<PagedReply<OrderInfo>>> =>
  restRequest({ url: '/mall/orderinfo/consignmentOrder/page', params })
