import { request } from '@/api/layers'
import type { Page, PagedReply } from '@/api/reply'
import { path } from '@/common/query'
import type { DiagnosticLabel, InspectionReport } from '../records/inspectionReport'

export const reportList = ({ current: page, size: limit, fileId }: Page & { fileId: string }) =>
  request<PagedReply<InspectionReport> | null>({
    url: '/health-service/inspectionReport/page',
    method: 'POST',
    writes: false,
    data: { fileId, page, limit },
  })

export const reportDetail = (id: string) =>
  request<InspectionReport | null>({ url: path`/health-service/inspectionReport/detail/${id}` })

/** What the person thinks of the report: 1 agrees, 2 doesn't, and says why. */
export const rportFeedback = (data: {
  id: string
  reportType: number
  reportCode: string
  approve: 1 | 2
  feedbackDesc?: string
}) => request({ url: '/health-service/inspectionReport/feedback', method: 'POST', data })

export const commitLabel = (reportId: string, labels: DiagnosticLabel[]) =>
  request({
    url: path`/health-service/inspectionReport/${reportId}/addLabels`,
    method: 'POST',
    data: labels,
    showLoading: true,
  })
