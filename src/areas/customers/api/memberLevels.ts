import { request } from '@/api/layers'
import type { PagedReply } from '@/api/reply'
import type { MemberLevel } from '../records/memberLevel'

/** Takes a ready query, which begins with "?", too. */
export const getuserLeaveList = (params: { size: number } | string) =>
  request<PagedReply<MemberLevel> | null>({ url: '/mall/userinfolevel/page', params })
