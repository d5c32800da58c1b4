import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import type { SelfReportTask, DiaryEntry, DiaryEntryType } from '../records/diary'

export const getDynamicList = ({
  current: page,
  size: limit,
  fileId,
  dynamicType,
}: Page & { fileId: string; dynamicType: DiaryEntryType }): Promise<
  ReplyEnvelope<PagedReply<DiaryEntry> | null>
> =>
  restRequest({
    url: '/health-service/customerDynamic/page',
    data: { page, limit, fileId, dynamicType },
  })

export const addCustomerDynamic = (data: {
  fileId: string
  dynamicType: DiaryEntryType
  content: string
  images: string[]
}) => restRequest({ url: '/health-service/customerDynamic/record', method: 'POST', data })

/** Times are as in "2026-12-23 00:00:00". */
export const getCollectTemplateList = (data: {
  enable: true
  fileId: string
  reportTimeStart: string
  reportTimeEnd: string
}): Promise<ReplyEnvelope<SelfReportTask[] | null>> =>
  restRequest({
    url: '/health-service/collectTemplate/list',
    data,
  })

/** The days of a month, as in "202612", on which something was reported. */
export const getHealthCalendar = (data: {
  fileId: string
  month: string
}): Promise<ReplyEnvelope<number[] | null>> =>
  restRequest({ url: '/health-service/collect/healthCalendar', data })
