import { unwrap } from '@/api/reply'
import { useStepDraft } from '@/components/forms/useStepDraft'
import { getWorkReports } from './api/progress'
import { sendWorkOrderCommand } from './api/workOrders'

interface SentReport {
  /** Either is there, and bears addresses that no other report has. */
  img_url: string
  video_url?: string
  [field: string]: unknown
}

/** Keeps the draft of a report on an order, and sends it. After a lost answer its pictures tell whether it has arrived. */
export function useSendWorkReportOnce(
  cmd: 'StartService' | 'WorkDynamic' | 'CompleteService',
  orderId: string,
  draftForm: object,
): (report: SentReport) => Promise<void> {
  const draft = useStepDraft(cmd, orderId, draftForm, async (proof: string) => {
    const { data } = await getWorkReports(orderId)
    return (data?.list ?? []).some(({ img_url, video_url }) => [img_url, video_url].includes(proof))
  })
  return (report: SentReport) =>
    draft.once(
      () => unwrap(sendWorkOrderCommand(cmd, { id: orderId, ...report })),
      () => report.img_url || report.video_url || '',
    )
}
