import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'

export const getNoticePage = (
  data: Page,
): Promise<ReplyEnvelope<PagedReply<{ id: string; title: string }>>> =>
  restRequest({ url: '/mall/noticeInfo/page', data })
