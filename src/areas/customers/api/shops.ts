import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { ShopInfo } from '@/api/shopInfo'

/** Loads a page of shops. `params` can also be a query string that starts with "?". */
export const getPage = (
  params: (Partial<Page> & { descs?: 'create_time'; name?: string }) | string,
): Promise<ReplyEnvelope<PagedReply<ShopInfo>>> => restRequest({ url: '/mall/shopinfo/page', params })

export const shopEnable = (data: { id: string; enable: 0 | 1; levelId?: string }) =>
  restRequest({ url: '/mall/shopinfo/enable', method: 'PUT', data })

export const shopinfoPointsWarn = (data: Required<Pick<ShopInfo, 'id' | 'pointsWarn' | 'isWarn'>>) =>
  restRequest({ url: '/mall/shopinfo/points/warn', method: 'PUT', data })

/** A change of a shop's points account. */
export interface PointsShopRecord {
  businessType?: string
  changeType?: string
  amount?: number
  createTime?: string
  /** Address of the avatar. The back end misspells the field name. */
  headimgUr?: string
  nickName?: string
  userCode?: string
}

/**
 * Loads the changes of a shop's points account. `waterType` is 1 for income and -1 for expenses. Times look like "2026-12-23
 * 00:00:00".
 */
export const getPointsShopRecordPage = (
  data: Page & { shopId: string; waterType?: '1' | '-1'; startTime?: string; endTime?: string },
): Promise<ReplyEnvelope<PagedReply<PointsShopRecord>>> =>
  restRequest({ url: '/mall/pointsShopRecord/page', data })
