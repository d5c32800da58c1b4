import type { ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import { mallRequest } from './mall'

export interface SubordinateGroupLeader {
  /** Id of the shop, not of its manager. */
  id?: string
  imgUrl?: string
  name: string
  groupHeader?: string
  province?: string
  city?: string
  area?: string
  address?: string
  monthSales?: number
}

/**
 * Loads the shops whose managers belong to an agent's team. `agentUserId` is the id of the agent's consumer account (the account
 * as a customer).
 */
export const getHeadRegiment = (agentUserId: string): Promise<ReplyEnvelope<SubordinateGroupLeader[]>> =>
  mallRequest({ url: path`/mallapi/useragentapplyrecord/getLowerLevelAgent/${agentUserId}` })

/**
 * Loads a setting of the consumer mall, the shop system for customers. If this fails, no error is shown, because the pages also
 * work without the setting.
 */
export const getSysconfig = (data: { key: 'agent' }): Promise<ReplyEnvelope<{ showCommon?: boolean }>> =>
  mallRequest({ url: '/mallapi/sysconfig/obj', data, quiet: true })

export const userAvatarGet = (data: {
  userId: string
  tenantId: string
}): Promise<ReplyEnvelope<{ headimgUrl?: string }>> => mallRequest({ url: '/mallapi/userinfo/headimg', data })

export const articleinfoByTitle = (title: string): Promise<ReplyEnvelope<{ articleContent?: string }>> =>
  mallRequest({
    url: path`/mallapi/articleinfo/title/${title}`,
  })
