import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import { decode } from '@/common/query'
import type { Query } from '@/common/query'
import type { InspectionReport, Physique, ReportResult, TongueDiagnosis } from './inspectionReport'

/** Which report a page is to show, and its kind if it is told. A code that was scanned has both in `scene`: "2&1456". */
export function askedReport({ scene, id = '', reportType }: Query) {
  if (!scene) return { id, reportType }
  const [kind, scanned = ''] = decode(scene).split('&')
  return { id: scanned, reportType: kind }
}

/** Its title is the person's name and five characters that name the kind. */
export const greetedName = ({ reportName, realName }: InspectionReport) =>
  reportName?.slice(0, -5) || realName || ''

export interface Tongue {
  image?: string | null
  diagnose?: TongueDiagnosis | null
}

/** What a report of each kind tells about, besides the meridians; nothing as long as its tests have no result. */
export function partsOf(result: ReportResult | null | undefined, kind: Code) {
  if (!result) return
  const { diagnose, tongue, physique, xuewei } = result
  if (is(kind, 1)) return { physique: result as Physique }
  if (is(kind, 2)) return { tongue: { image: tongue?.image, diagnose } as Tongue }
  if (!is(kind, 4)) return {}
  if (!physique) return
  // The others belong to treatments that the report doesn't speak of.
  return { physique, tongue, acupoints: xuewei?.filter(({ type }) => type === '舌诊体质穴位') }
}
