import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'

/** A lucky wheel. */
export interface RaffleActivity {
  shopId?: string
  name: string
  imgUrl: string | null
  /** "YYYY-MM-DD HH:mm:ss" */
  beginTime: string | null
  endTime: string | null
  /** "待开始", "进行中" or "已结束" */
  status: string
  partakeNum: number
  prizeNum: number
}

export const getRaffleActivityInfoPage = (
  params: Page & { shopId?: string },
): Promise<ReplyEnvelope<PagedReply<RaffleActivity>>> =>
  restRequest({ url: '/mall/raffleActivityInfo/shop/page', params })
