import { request } from '@/api/layers'
import type { Page, PagedReply } from '@/api/reply'
import type { UserRemark } from '../records/userRemark'

export const getUserRemarkList = (params: Page & { userId: string }) =>
  request<PagedReply<UserRemark> | null>({ url: '/mall/userRemark/page', params })

export const createRemark = (data: { userId: string; remark: string; picUrls: string[] }) =>
  request({ url: '/mall/userRemark', method: 'POST', data })
