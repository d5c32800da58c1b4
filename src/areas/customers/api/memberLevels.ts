import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import type { MemberLevel } from '../records/memberLevel'

/** Loads a page of member levels. `params` can also be a query string that starts with "?". */
export const getuserLeaveList = (
  params: (Partial<Page> & { descs?: string; shopId?: string }) | string,
): Promise<ReplyEnvelope<PagedReply<MemberLevel> | null>> =>
  restRequest({ url: '/mall/userinfolevel/page', params })

export const createUserLevel = (data: Omit<MemberLevel, 'id'>) =>
  restRequest({ url: '/mall/userinfolevel/', method: 'POST', data })

export const editObj = (data: MemberLevel) =>
  restRequest({ url: '/mall/userinfolevel/', method: 'PUT', data })

export const delObj = (memberLevelId: string) =>
  restRequest({ url: path`/mall/userinfolevel/${memberLevelId}`, method: 'DELETE' })
