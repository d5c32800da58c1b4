import type { NoticeRecord } from '../api/messages'

/** The inspection report that has been made, if the notice is about one. */
export function inspectionReportOf({
  eventCode,
  bizId,
}: NoticeRecord): { id: string; reportType?: string } | undefined {
  if (eventCode !== 'inspection_report_generated') return undefined
  const [id, reportType] = String(bizId ?? '').split(',')
  return id ? { id, reportType } : undefined
}

export const canOpenNotice = (notice: NoticeRecord): boolean =>
  Boolean(notice.extras?.page || inspectionReportOf(notice))
