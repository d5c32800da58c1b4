import { request } from '@/api/layers'
import type { Page, PagedReply } from '@/api/reply'
import { path } from '@/common/query'
import type { MemberLevel } from '../records/memberLevel'

/** Takes a ready query, which begins with "?", too. */
export const getuserLeaveList = (params: (Partial<Page> & { descs?: string; shopId?: string }) | string) =>
  request<PagedReply<MemberLevel> | null>({ url: '/mall/userinfolevel/page', params })

export const createUserLevel = (data: Omit<MemberLevel, 'id'>) =>
  request({ url: '/mall/userinfolevel/', method: 'POST', data })

export const editObj = (data: MemberLevel) => request({ url: '/mall/userinfolevel/', method: 'PUT', data })

export const delObj = (id: string) => request({ url: path`/mall/userinfolevel/${id}`, method: 'DELETE' })
