import { taken } from '@/api/reply'
import { arrives } from '@/components/asking/lostAnswers'
import { getProgress } from './api/progress'
import { workOrderCmd } from './api/workOrders'

interface SentReport {
  id: string
  /** Either is there, and bears addresses that no other report has. */
  img_url: string
  video_url?: string
}

/** Reports what was done for an order. After a lost answer its pictures tell whether the report has arrived. */
export const sendReport = (cmd: 'StartService' | 'WorkDynamic' | 'CompleteService', report: SentReport) =>
  arrives(
    () => taken(workOrderCmd(cmd, { ...report })),
    async () => {
      const { list } = (await taken(getProgress(report.id))) ?? {}
      const proof = report.img_url || report.video_url
      return (list ?? []).some(({ img_url, video_url }) => [img_url, video_url].includes(proof))
    },
  )
