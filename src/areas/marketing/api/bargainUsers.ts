import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { Code } from '@/common/codes'
import { config } from '@/config'

/** A customer who lets friends cut the price of some goods. */
export interface BargainRun {
  id: string
  shopId: string
  /** 0 goes on, 1 has come down to the floor price, 2 has run out of time. */
  status: Code
  userInfo?: { headimgUrl?: string | null; userCode?: string | null; nickName?: string | null } | null
  bargainInfo?: { name?: string | null; goodsSpu?: { name?: string | null } | null } | null
  validBeginTime: string
  validEndTime: string
  bargainPrice: Code
  /** What has been cut so far. */
  havBargainAmount: Code
  /** 0 if the goods can be bought above the floor price, too. */
  floorBuy: Code
  /** 0 if they have not been bought yet. */
  isBuy: Code
  createTime: string
}

export interface BargainCut {
  id: string
  headimgUrl?: string | null
  nickName?: string | null
  cutPrice: Code
  createTime: string
}

/** `name` is that of the activity. */
export const getBargainRuns = (
  params: Page & { descs: 'create_time'; shopId?: string; name?: string },
): Promise<ReplyEnvelope<PagedReply<BargainRun>>> =>
  restRequest({ url: config.endpoints.bargainRuns, params })

export const getBargainCuts = (
  params: Page & { descs: 'create_time'; bargainUserId: string },
): Promise<ReplyEnvelope<PagedReply<BargainCut>>> =>
  restRequest({ url: config.endpoints.bargainCuts, params })
