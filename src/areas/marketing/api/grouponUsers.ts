import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { Code } from '@/common/codes'
import { config } from '@/config'

/** A customer who takes part in a group purchase. */
interface GrouponUser {
  id: string
  headimgUrl?: string | null
}

/** A group of customers who buy together. `id` and `headimgUrl` belong to the leader of the group. */
export interface GroupBuyingTeam extends GrouponUser {
  shopId?: string
  spuId: string
  grouponId: string
  /** 0: waiting for more customers, 1: complete, 2: expired. */
  status: Code
  /** Number of customers that the group needs. */
  grouponNum: Code
  /** All customers who have joined, including the leader. */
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
