import type { NoticeRecord } from '../api/messages'

/** The inspection report that has been made, if the notice is about one. */
export function inspectionReportOf({ eventCode, bizId }: NoticeRecord) {
  if (eventCode !== 'inspection_report_generated') return undefined
  const [id, reportType] = String(bizId ?? '').split(',')
  return id ? { id, reportType } : undefined
}

export const canOpenNotice = (notice: NoticeRecord): boolean =>
  Boolean(notice.extras?.page || inspectionReportOf(notice))
