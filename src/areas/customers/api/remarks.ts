import { request } from '@/api/layers'
import type { Page, PagedReply } from '@/api/reply'
import type { UserRemark } from '../records/userRemark'

export const getUserRemarkList = (params: Page & { userId: string }) =>
  request<PagedReply<UserRemark> | null>({ url: '/mall/userRemark/page', params })
