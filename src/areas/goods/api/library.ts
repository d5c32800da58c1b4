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

/** Puts goods on the shelves of these shops. Answers with the ids that they have there. */
export const goodsSpuSelectedByShopIds = (
  data: LibraryImport<LibrarySku>,
): Promise<ReplyEnvelope<string[] | null>> =>
  restRequest({
    url: '/mall/library/goodsSpu/selectedByShopIds',
    method: 'POST',
    data,
  })

/** The same for several goods; the ids come in the order of the rows. */
export const libraryGoodsSpuAllSelected = (
  data: LibraryImport<LibraryImportRow>,
): Promise<ReplyEnvelope<string[] | null>> =>
  restRequest({
    url: '/mall/library/goodsSpu/allSelected',
    method: 'POST',
    data,
  })
