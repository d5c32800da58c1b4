/*
 * Requests inspection reports from the back end: one page of those in a file, or a single one by
 * its id.
 */
import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import type { InspectionReport } from '../records/inspectionReport'

/**
 * The paging fields are renamed on the way: `current` is sent as `page` and `size` as `limit`.
 */
export const reportList = ({
  current: page,
  size: limit,
  fileId,
}: Page & { fileId: string }): Promise<ReplyEnvelope<PagedReply<InspectionReport> | null>> =>
  restRequest({
    url: '/health-service/inspectionReport/page',
    method: 'POST',
    writes: false,
    data: { fileId, page, limit },
  })

export const reportDetail = (id: string): Promise<ReplyEnvelope<InspectionReport | null>> =>
  restRequest({ url: path`/health-service/inspectionReport/detail/${id}` })
