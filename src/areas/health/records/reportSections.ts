import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import { decodeUrlText } from '@/common/query'
import type { Query } from '@/common/query'
import { reportRisks } from './inspectionReport'
import type { InspectionReport, ReportResult } from './inspectionReport'

/**
 * Returns the id and the type of the report to show. A scanned QR code contains both in `scene`, e.g. "2&1456" for type 2 and id
 * 1456.
 */
export function parseReportQuery({ scene, id = '', reportType }: Query): {
  id: string
  reportType: string | undefined
} {
  if (!scene) return { id, reportType }
  const [kind, scanned = ''] = decodeUrlText(scene).split('&')
  return { id: scanned, reportType: kind }
}

/** Returns the person's name from the title of a report, e.g. "周宁的体质报告" → "周宁". */
export const reportPersonName = ({ reportName, realName }: InspectionReport): string =>
  reportName?.slice(0, -5) || realName || ''

/** Returns the content of a report by type, apart from the meridians. Returns undefined if there are no results yet. */
export function reportSections(result: ReportResult | null | undefined, reportType: Code) {
  if (!result || (!is(reportType, 3) && Object.values(result).every(isEmpty))) return
  const { diagnose, tongue, physique, xuewei } = result
  if (is(reportType, 1)) return { physique: result }
  if (is(reportType, 2)) return { tongue: { image: tongue?.image, diagnose } }
  if (!is(reportType, 4)) return {}
  if (!physique) return
  // Only the acupoints of the tongue test are shown.
  return { physique, tongue, acupoints: xuewei?.filter(({ type }) => type === '舌诊体质穴位') }
}

/**
 * Returns the meridians with problems. Some labels name the meridian in `optionName`, others in `labelName`. Labels about other
 * subjects are left out.
 */
export const problemMeridians = (report: InspectionReport): string[] =>
  reportRisks(report)
    .map(({ labelName, optionName }) =>
      optionName.includes('经') ? optionName : (labelName ?? '') + optionName,
    )
    .filter((text) => text.includes('经'))
