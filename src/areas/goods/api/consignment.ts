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

/** Fetches goods that other shops offer to the shop `shopId`. */
export const getConsignmentGoodsSpuPage = (
  params: Page & { shopId?: string; searchValue?: string },
): Promise<ReplyEnvelope<PagedReply<GoodsOfferedByOtherShop>>> =>
  restRequest({ url: '/mall/consignment/goodsSpu/list/page', params })

/** Fetches goods of other shops that the shop `shopId` sells. */
export const getConsignmentGoodsSpuConsignment = (
  params: Page & { shopId?: string; shelf: 0 | 1; searchValue?: string; goodsType?: number },
): Promise<ReplyEnvelope<PagedReply<ConsignedGoods>>> =>
  restRequest({ url: '/mall/consignment/goodsSpu/shop/consignment', params })

/** Fetches the price and skus of one offer, by its id on the market or by that of the shop's consigned goods. */
export const getConsignmentGoodsSpuShop = (
  marketOrConsignedGoodsId: string,
): Promise<ReplyEnvelope<ConsignmentOffer | null>> =>
  restRequest({ url: path`/mall/consignment/goodsSpu/shop/${marketOrConsignedGoodsId}` })

/** Takes goods from the market. */
export const getConsignmentGoodsSpuSelected = (
  data: ConsignedGoodsPayload,
): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/consignment/goodsSpu/selected', method: 'POST', data })

/** Changes goods that were taken before. */
export const putConsignmentGoodsSpuUpdateSave = (
  data: ConsignedGoodsPayload & { id: string },
): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/consignment/goodsSpu/shop/updateSave', method: 'PUT', data })

export const getOrderinfoConsignmentOrderPage = (
  params: Page & { shopId?: string; status?: number | string; orderNo?: string },
): Promise<ReplyEnvelope<PagedReply<OrderInfo>>> =>
  restRequest({ url: '/mall/orderinfo/consignmentOrder/page', params })
