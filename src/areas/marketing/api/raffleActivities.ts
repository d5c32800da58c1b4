import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'

/** A lucky wheel, a game in which customers can win prizes. */
export interface RaffleActivity {
  shopId?: string
  name: string
  imgUrl: string | null
  /** Format "YYYY-MM-DD HH:mm:ss". */
  beginTime: string | null
  endTime: string | null
  /** "待开始" (planned), "进行中" (running) or "已结束" (ended). */
  status: string
  partakeNum: number
  prizeNum: number
}

export const getRaffleActivityInfoPage = (
  params: Page & { shopId?: string },
): Promise<ReplyEnvelope<PagedReply<RaffleActivity>>> =>
  restRequest({ url: '/mall/raffleActivityInfo/shop/page', params })
