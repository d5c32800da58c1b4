import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import type {
  LibraryImport,
  LibraryGoods,
  LibraryGoodsDetail,
  LibraryImportRow,
  LibrarySku,
} from '../records/libraryGoods'

export const getGoodsSpuLibraryList = (
  params: Page & { name?: string; goodsType: number },
): Promise<ReplyEnvelope<PagedReply<LibraryGoods>>> =>
  restRequest({ url: '/mall/library/goodsSpu/library', params })

export const getLibraryGoodsSpu = (id: string): Promise<ReplyEnvelope<LibraryGoodsDetail | null>> =>
  restRequest({ url: path`/mall/library/goodsSpu/${id}` })

/** Id of goods that were copied from the platform's library to a shop. */
type CreatedGoodsId = string

/** Adds one product of the platform's library to the goods of shops. */
export const goodsSpuSelectedByShopIds = (
  data: LibraryImport<LibrarySku>,
): Promise<ReplyEnvelope<CreatedGoodsId[] | null>> =>
  restRequest({
    url: '/mall/library/goodsSpu/selectedByShopIds',
    method: 'POST',
    data,
  })

/**
 * Adds several products of the platform's library to the goods of shops. Returns the ids of the new goods in the order of the
 * request.
 */
export const libraryGoodsSpuAllSelected = (
  data: LibraryImport<LibraryImportRow>,
): Promise<ReplyEnvelope<CreatedGoodsId[] | null>> =>
  restRequest({
    url: '/mall/library/goodsSpu/allSelected',
    method: 'POST',
    data,
  })
