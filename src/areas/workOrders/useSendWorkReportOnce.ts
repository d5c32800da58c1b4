import { unwrap } from '@/api/reply'
import { isEquivalent } from '@/common/compare'
import { useStepDraft } from '@/components/forms/useStepDraft'
import { getWorkReports } from './api/progress'
import { sendWorkOrderCommand } from './api/workOrders'
import { parseList } from './records/parseList'
import type { WorkReport } from './records/report'

interface SentReport {
  img_url: string
  video_url?: string
  comment?: string
  describe?: string
  remark?: string
  [field: string]: unknown
}

/** Returns the URLs of all pictures and videos of a report. */
const filesOf = ({ img_url, video_url }: Omit<WorkReport, 'type'>) => [
  ...parseList(img_url),
  ...parseList(video_url),
]

/**
 * Returns a function that sends a work report only once, and keeps the entered data until the report has arrived.
 * If the response is lost, the order's reports are loaded. A report with the same texts and files shows that it has arrived.
 */
export function useSendWorkReportOnce(
  cmd: 'StartService' | 'WorkDynamic' | 'CompleteService',
  orderId: string,
  draftForm: object,
): (report: SentReport) => Promise<void> {
  interface Sent {
    files: string[]
    texts: string[]
  }
  const draft = useStepDraft(cmd, orderId, draftForm, async ({ files, texts }: Partial<Sent>) => {
    // Drafts of earlier versions of the app don't contain these values.
    if (!files || !texts) return undefined
    const reports = (await unwrap(getWorkReports(orderId)))?.list ?? []
    // The back end stores the texts in other fields, depending on the kind of the report.
    return reports.some(
      (report) =>
        isEquivalent(files, filesOf(report)) &&
        texts.every((text) =>
          [report.comment, report.describe, report.memo].some((one) => isEquivalent(text, one)),
        ),
    )
  })
  return (report: SentReport) =>
    draft.once(
      () => unwrap(sendWorkOrderCommand(cmd, { id: orderId, ...report })),
      () => ({
        files: filesOf(report),
        texts: [report.comment ?? '', report.describe ?? '', report.remark ?? ''].filter(Boolean),
      }),
    )
}
