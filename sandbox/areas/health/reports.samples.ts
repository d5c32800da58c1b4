import { timeDaysAgo, sampleIdGenerator, pickCyclic, pseudoRandom } from '../../framework/values.ts'
import type { Goods } from '../goods/goods.ts'
import type { HealthFile } from './files.samples.ts'
import { findings } from './findings.samples.ts'

type Kind = keyof typeof findings

interface Test {
  reportType: Kind
  days: number
  /** The customer's opinion of the report. 1: agrees, 2: disagrees. */
  approve?: 1 | 2
  isWaiting?: boolean
}

const kinds: Record<Kind, { name: string; code: string }> = {
  1: { name: '的体质报告', code: 'TZ' },
  2: { name: '的舌象报告', code: 'SX' },
  3: { name: '的经络报告', code: 'JL' },
  4: { name: '的综合报告', code: 'ZH' },
}

/** Tests for each health file: two that are waiting for their results, then a finished test of each type. */
const tests: Test[] = [
  { reportType: 4, days: 1, isWaiting: true },
  { reportType: 1, days: 2, isWaiting: true },
  { reportType: 4, days: 20, approve: 1 },
  { reportType: 3, days: 21 },
  { reportType: 2, days: 22, approve: 2 },
  { reportType: 1, days: 23, approve: 1 },
]

/** Additional tests for every third health file, two weeks apart. */
const series: Test[] = Array.from({ length: 14 }, (_, index) => ({ reportType: 1, days: 37 + 14 * index }))

/**
 * Returns two groups of recommended treatments and goods for a report. The first group has more goods than the page shows at
 * once.
 */
const sampleSuggestedProjects = (goods: Goods[]) => [
  {
    name: '到店护理',
    suggestGoods: goods.filter((one) => /补水护理|按摩|SPA|季卡|养发|瑜伽/.test(one.name)),
  },
  { name: '居家食养', suggestGoods: goods.filter((one) => /大米|碧螺春/.test(one.name)) },
]

/** Label of a health report with the customer's health goal: to sleep better. */
const goalLabel = ['需求目标', '改善睡眠'] as const

export function sampleInspectionReports(files: HealthFile[], goods: Goods[]) {
  const id = sampleIdGenerator('inspectionreport')
  const suggestProjects = sampleSuggestedProjects(goods)
  return files.flatMap((file, index) =>
    [...tests, ...(index % 3 ? [] : series)].map(({ reportType, days, approve, isWaiting }, place) => {
      const { name, code } = kinds[reportType]
      const found = (kind: Kind) => (isWaiting ? undefined : pickCyclic(findings[kind], index))
      /** Returns the result of a single test for a combined report (type 4), and null for other reports. */
      const resultOf = (kind: Kind) => (reportType === 4 && found(kind)?.result) || null
      const labels = [...(found(reportType)?.labels ?? []), ...(approve === 1 ? [goalLabel] : [])]
      return {
        id: id(),
        fileId: file.id,
        userId: file.userId,
        realName: file.realName,
        phone: file.phone,
        avatar: file.avatar,
        sex: file.sex,
        reportName: file.realName + name,
        reportCode: `${code}${1001 + index}${place}`,
        reportType,
        inspectState: isWaiting ? 0 : 1,
        state: found(reportType)?.state ?? '',
        score: isWaiting ? null : 68 + pseudoRandom(index + place, 27),
        approve: approve ?? null,
        diagnosticLabels: labels.map(([labelName, optionName]) => ({ labelName, optionName })),
        reportResult: found(reportType)?.result ?? null,
        meridianReport: resultOf(3),
        tongueReport: resultOf(2),
        suggestProjects: isWaiting ? [] : suggestProjects,
        createTime: timeDaysAgo(days, 0.5),
      }
    }),
  )
}
