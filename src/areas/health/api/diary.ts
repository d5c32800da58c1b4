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

/** Loads the health forms that a customer fills in regularly. Times look like "2026-12-23 00:00:00". */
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

/** Loads the days on which the customer has reported something in a month, e.g. "202612". */
export const getHealthCalendar = (data: {
  fileId: string
  month: string
}): Promise<ReplyEnvelope<number[] | null>> =>
  restRequest({ url: '/health-service/collect/healthCalendar', data })
