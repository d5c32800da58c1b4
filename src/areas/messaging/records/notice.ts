import type { NoticeRecord } from '../api/messages'

/** Returns the inspection report that the notice is about. Undefined for other notices. */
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
