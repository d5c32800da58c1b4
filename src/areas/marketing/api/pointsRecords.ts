/*
 * Requests points records page by page, optionally for one shop and sorted by creation time.
 */
import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { Code } from '@/common/codes'

/**
 * Only `id` is guaranteed, so readers must handle other fields being absent.
 */
export interface PointsRecord {
  id: string
  shopId?: string
  nickName?: string
  headimgUrl?: string
  amount?: Code
  createTime?: string
}

/** Fetches the points history of the shop's customers. */
export const getPage = (
  data: Page & { shopId?: string; descs?: 'create_time' },
): Promise<ReplyEnvelope<PagedReply<PointsRecord>>> => restRequest({ url: '/mall/pointsrecord/page', data })
