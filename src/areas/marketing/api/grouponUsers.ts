import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { Code } from '@/common/codes'
import { config } from '@/config'

/** Somebody who buys in a group. */
interface GrouponUser {
  id: string
  headimgUrl?: string | null
}

/** A group, as its leader's own part in it. */
export interface GroupBuyingTeam extends GrouponUser {
  shopId?: string
  spuId: string
  grouponId: string
  /** 0 still fills up, 1 is complete, 2 has run out of time. */
  status: Code
  /** How many it takes. */
  grouponNum: Code
  /** All who have come, the leader too. */
  listGrouponUser?: GrouponUser[] | null
  grouponPrice: Code
  validBeginTime: string
  validEndTime: string
  createTime: string
}

export const getGroups = (
  params: Page & { descs: 'create_time'; shopId?: string },
): Promise<ReplyEnvelope<PagedReply<GroupBuyingTeam>>> =>
  restRequest({ url: config.endpoints.groups, params })
