/*
 * Follows a health report from the page query to the displayed content. The tests cover reading
 * the id and type, taking the name from the title, choosing the sections by report type, and
 * collecting meridian problems and tongue explanations. Most cases are about absent or partial
 * data, where the result is a fallback, an empty list or undefined.
 */
import { expect, test } from 'vitest'
import { parseReportQuery, reportPersonName, reportSections, problemMeridians } from './reportSections'
import { tongueExplanations, qieTuList } from './tongue'

test.each([
  [{ id: '7', reportType: '1' }, '7', '1'],
  [{ scene: '2&1456', id: '7', reportType: '1' }, '1456', '2'],
  [{ scene: '2%261456' }, '1456', '2'],
  [{ scene: '', id: '7' }, '7', undefined],
])(
  "reads the id and the type of a health report from the page's query %j: %s, %s",
  (query, id, reportType) => {
    // A filled scene wins over id and reportType, and it is decoded before the split, so
    // "2%261456" also gives type 2 and id 1456.
    expect(parseReportQuery(query)).toEqual({ id, reportType })
  },
)

test.each([
  ['李想的体质报告', '李想'],
  ['体质报告', '李小想'],
  [null, '李小想'],
])("takes the person's name from the health report title %j: %s", (reportName, name) => {
  // Cutting five characters off 李想的体质报告 leaves 李想. The four characters of 体质报告 leave an empty
  // text, so realName is used instead.
  expect(reportPersonName({ id: '1', reportName, realName: '李小想' })).toBe(name)
})

const acupoint = (type: string) => ({ type, position: '足三里' })
const everything = {
  physique: { title: '气虚质' },
  tongue: { image: 'tongue.png', diagnose: { sheSe: '红舌' } },
  xuewei: [acupoint('经络穴位'), acupoint('舌诊体质穴位')],
}
test.each([
  ['1', { title: '气虚质' }, { physique: { title: '气虚质' } }],
  [2, { diagnose: {}, tongue: { image: 'a' } }, { tongue: { diagnose: {}, image: 'a' } }],
  ['4', everything, { ...everything, xuewei: undefined, acupoints: [everything.xuewei[1]] }],
  [4, { ...everything, physique: null }, undefined],
  [1, null, undefined],
  [2, { diagnose: null, tongue: null }, undefined],
  [3, {}, {}],
])('selects the sections of a health report of type %j with the result %j: %j', (kind, result, parts) => {
  // Undefined means that there is no result yet. Type 3 returns an empty object even for an empty
  // result, and type 4 depends on physique alone.
  expect(reportSections(result, kind)).toEqual(parts)
})

test('finds the meridians with problems in the labels of a health report', () => {
  const labels = ['经络:胃经亢进', '心包经:虚弱', '睡眠:入睡困难', '需求目标:疏通经络'].map((label) => {
    const [labelName, optionName] = label.split(':') as [string, string]
    return { labelName, optionName }
  })
  // A label without optionName has to be dropped before its text is searched, otherwise the search
  // would fail on null.
  const unknown = { labelName: '肾经', optionName: null as unknown as string }
  const diagnosticLabels = [...labels, unknown, { labelName: null, optionName: '肝经虚弱' }]
  expect(problemMeridians({ id: '1', diagnosticLabels })).toEqual(['胃经亢进', '心包经虚弱', '肝经虚弱'])
  expect(problemMeridians({ id: '1', diagnosticLabels: null })).toEqual([])
})

test('returns the keywords and explanations of a tongue test', () => {
  const diagnose = {
    sheSe: '红舌',
    sheSeKeyword: '内热',
    sheSeExplain: '体内有热。',
    taiSeExplain: '',
    taiZhi: '腻苔',
    taiZhiExplain: [{ desc: '湿浊内停。' }, { desc: '胃口不佳。' }],
    sheXingExplain: [{ desc: '脾虚。' }],
  }
  expect(qieTuList(diagnose).map(({ keyword }) => keyword)).toEqual(['舌色:内热', '', '', ''])
  // Each desc in a list becomes an entry of its own, an empty explanation gives none, and without
  // a finding the text has no prefix.
  expect(tongueExplanations(diagnose)).toEqual([
    { name: '舌色', text: '红舌：体内有热。' },
    { name: '苔质', text: '腻苔：湿浊内停。' },
    { name: '苔质', text: '腻苔：胃口不佳。' },
    { name: '舌型', text: '脾虚。' },
  ])
  expect(tongueExplanations({})).toEqual([])
})
