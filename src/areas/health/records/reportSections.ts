import { is, isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import { decodeUrlText } from '@/common/query'
import type { Query } from '@/common/query'
import { reportRisks } from './inspectionReport'
import type { InspectionReport, ReportResult } from './inspectionReport'

/** Which report a page is to show, and its kind if it is told. A code that was scanned has both in `scene`: "2&1456". */
export function parseReportQuery({ scene, id = '', reportType }: Query): {
  id: string
  reportType: string | undefined
} {
  if (!scene) return { id, reportType }
  const [kind, scanned = ''] = decodeUrlText(scene).split('&')
  return { id: scanned, reportType: kind }
}

/** Its title is the person's name and five characters that name the kind. */
export const reportPersonName = ({ reportName, realName }: InspectionReport): string =>
  reportName?.slice(0, -5) || realName || ''

/** What a report of each kind tells about, besides the meridians; nothing as long as its tests have no result. */
export function reportSections(result: ReportResult | null | undefined, reportType: Code) {
  if (!result || (!is(reportType, 3) && Object.values(result).every(isEmpty))) return
  const { diagnose, tongue, physique, xuewei } = result
  if (is(reportType, 1)) return { physique: result }
  if (is(reportType, 2)) return { tongue: { image: tongue?.image, diagnose } }
  if (!is(reportType, 4)) return {}
  if (!physique) return
  // The others belong to treatments that the report doesn't speak of.
  return { physique, tongue, acupoints: xuewei?.filter(({ type }) => type === '舌诊体质穴位') }
}

/** Some labels name the meridian, others its state alone; in a report there are those of other things, too. */
export const problemMeridians = (report: InspectionReport): string[] =>
  reportRisks(report)
    .map(({ labelName, optionName }) =>
      optionName.includes('经') ? optionName : (labelName ?? '') + optionName,
    )
    .filter((text) => text.includes('经'))
