import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { Code } from '@/common/codes'
import { config } from '@/config'

/** A bargain that a customer has started. Friends of the customer lower the price of the goods. */
export interface BargainRun {
  id: string
  shopId: string
  /** 0: in progress, 1: lowest price reached, 2: expired. */
  status: Code
  userInfo?: { headimgUrl?: string | null; userCode?: string | null; nickName?: string | null } | null
  bargainInfo?: { name?: string | null; goodsSpu?: { name?: string | null } | null } | null
  validBeginTime: string
  validEndTime: string
  bargainPrice: Code
  /** Amount by which the price has been lowered so far. */
  havBargainAmount: Code
  /** 0: the customer can buy at any price, 1: only at the lowest price. */
  floorBuy: Code
  /** Whether the customer has bought the goods. 0: no, 1: yes. */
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

/** Fetches bargains that customers have started. `name` is the name of the activity. */
export const getBargainRuns = (
  params: Page & { descs: 'create_time'; shopId?: string; name?: string },
): Promise<ReplyEnvelope<PagedReply<BargainRun>>> =>
  restRequest({ url: config.endpoints.bargainRuns, params })

export const getBargainCuts = (
  params: Page & { descs: 'create_time'; bargainUserId: string },
): Promise<ReplyEnvelope<PagedReply<BargainCut>>> =>
  restRequest({ url: config.endpoints.bargainCuts, params })
