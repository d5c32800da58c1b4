import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { UserRemark } from '../records/userRemark'

export const getUserRemarkList = (
  params: Page & { userId: string },
): Promise<ReplyEnvelope<PagedReply<UserRemark> | null>> =>
  restRequest({ url: '/mall/userRemark/page', params })

export const createRemark = (data: { userId: string; remark: string; picUrls: string[] }) =>
  restRequest({ url: '/mall/userRemark', method: 'POST', data })
