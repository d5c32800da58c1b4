import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { ShopInfo } from '@/api/shopInfo'

/** Takes a ready query, which begins with "?", too. */
export const getPage = (
  params: (Partial<Page> & { descs?: 'create_time'; name?: string }) | string,
): Promise<ReplyEnvelope<PagedReply<ShopInfo>>> => restRequest({ url: '/mall/shopinfo/page', params })

export const shopEnable = (data: { id: string; enable: 0 | 1; levelId?: string }) =>
  restRequest({ url: '/mall/shopinfo/enable', method: 'PUT', data })

export const shopinfoPointsWarn = (data: Required<Pick<ShopInfo, 'id' | 'pointsWarn' | 'isWarn'>>) =>
  restRequest({ url: '/mall/shopinfo/points/warn', method: 'PUT', data })

/** Points that came into a shop's account or went out of it. */
export interface PointsShopRecord {
  businessType?: string
  changeType?: string
  amount?: number
  createTime?: string
  /** The back end spells it so. */
  headimgUr?: string
  nickName?: string
  userCode?: string
}

/** `waterType` asks for income with 1, for expenses with -1. Times are as in "2026-12-23 00:00:00". */
export const getPointsShopRecordPage = (
  data: Page & { shopId: string; waterType?: '1' | '-1'; startTime?: string; endTime?: string },
): Promise<ReplyEnvelope<PagedReply<PointsShopRecord>>> =>
  restRequest({ url: '/mall/pointsShopRecord/page', data })
