import { unwrap } from '@/api/reply'
import { useStepDraft } from '@/components/forms/useStepDraft'
import { getWorkReports } from './api/progress'
import { sendWorkOrderCommand } from './api/workOrders'

interface SentReport {
  /** URLs of the pictures. Each report has pictures or videos with unique URLs, which identify the report. */
  img_url: string
  video_url?: string
  [field: string]: unknown
}

/**
 * Returns a function that sends a work report only once, and keeps the entered data until the report has arrived.
 * If the response is lost, the URLs of the pictures show whether the report has arrived.
 */
export function useSendWorkReportOnce(
  cmd: 'StartService' | 'WorkDynamic' | 'CompleteService',
  orderId: string,
  draftForm: object,
): (report: SentReport) => Promise<void> {
  const draft = useStepDraft(cmd, orderId, draftForm, async (proof: string) => {
    const data = await unwrap(getWorkReports(orderId))
    return (data?.list ?? []).some(({ img_url, video_url }) => [img_url, video_url].includes(proof))
  })
  return (report: SentReport) =>
    draft.once(
      () => unwrap(sendWorkOrderCommand(cmd, { id: orderId, ...report })),
      () => report.img_url || report.video_url || '',
    )
}
