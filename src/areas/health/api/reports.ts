import { request } from '@/api/layers'
import type { PagedReply } from '@/api/reply'
import { path } from '@/common/query'

export interface DiagnosticLabel {
  labelName: string
  optionName: string
}

/** The result of a test. */
export interface InspectionReport {
  id: string
  reportName: string
  realName?: string
  avatar?: string
  createTime: string
  /** Whether the test has been evaluated; what follows comes with it. */
  inspectState?: boolean | number
  /** From 0 to 100. */
  score?: number | null
  state?: string
  diagnosticLabels?: DiagnosticLabel[] | null
  reportResult?: {
    explain?: string
    symptom?: string
    food?: string
    sport?: string
    acupoint?: string
    /** The address of a document. */
    reportUrl?: string
    /** The scheme is HTML. */
    rootFactorResult?: { levelName?: string; factorScheme?: string }
  } | null
  suggestProjects?: { name: string; suggestGoods?: SuggestedGoods[] | null }[] | null
}

export interface SuggestedGoods {
  id: string
  name: string
  picUrls?: string[]
  priceDown?: number
}

export const reportList = (data: { page: number; limit: number; fileId: string }) =>
  request<PagedReply<InspectionReport>>({
    url: '/health-service/inspectionReport/page',
    method: 'POST',
    data,
  })

export const reportDetail = (id: string) =>
  request<InspectionReport>({ url: path`/health-service/inspectionReport/detail/${id}` })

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
