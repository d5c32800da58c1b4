import type { ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import { mallRequest } from './mall'

export interface SubordinateGroupLeader {
  /** The shop's. */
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

/** The leaders below an agent, by the consumer account's id. */
export const getHeadRegiment = (agentUserId: string): Promise<ReplyEnvelope<SubordinateGroupLeader[]>> =>
  mallRequest({ url: path`/mallapi/useragentapplyrecord/getLowerLevelAgent/${agentUserId}` })

/** A setting of the mall; whoever asks goes on without it. */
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
