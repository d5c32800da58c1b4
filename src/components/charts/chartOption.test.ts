import { expect, test } from 'vitest'
import { hasAnyNumber, groupDigits, toChartTable } from './chartData'
import type { ChartData, ChartOpts, ChartType } from './chartData'
import { toEChartsOption } from './chartOption'

const drawn = (type: ChartType, data: ChartData, opts?: ChartOpts) =>
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- the library's option type is too broad for these checks
  toEChartsOption(type, toChartTable(type, data), opts) as any
const series = (...lists: unknown[][]) =>
  lists.map((data, at) => ({ name: `${at}`, data })) as ChartData['series']
const categories = ['李想', '赵敏', '陈思思']

test('draws missing values in a line chart as gaps instead of zeros', () => {
  const lines = drawn('line', { categories, series: series(['12.50', null, 0], ['', undefined]) })
  expect(lines.series.map(({ data }: { data: unknown }) => data)).toEqual([
    [12.5, '-', 0],
    ['-', '-', '-'],
  ])
})

test('labels the newest day of a line chart, and earlier days at equal distances', () => {
  const month = Array.from({ length: 31 }, (_, at) => `12-${String(at + 1).padStart(2, '0')}`)
  const { interval } = drawn('line', { categories: month, series: series([]) }).xAxis.axisLabel
  const named = (days: string[]) => days.filter((_, at) => interval(at)).join(' ')
  expect(named(month)).toBe('12-01 12-07 12-13 12-19 12-25 12-31')
  const few = drawn('line', { categories, series: series([]) }).xAxis.axisLabel
  expect(categories.filter((_, at) => few.interval(at))).toEqual(categories)
})

test('shows the exact value beside each bar of a chart', () => {
  const bars = drawn('bar', { categories, series: series(['1284650.50', -3, null]) })
  expect(bars.series[0].data.map(({ label }: { label: object }) => label)).toEqual([
    { formatter: '1\u2009284\u2009650.50', position: 'right' },
    { formatter: '-3', position: 'left' },
    { formatter: '', position: 'right' },
  ])
  expect(bars.xAxis).toMatchObject({ min: -3, max: 1284650.5 })
})

test.each([
  [[68.2, 8], 70],
  [[135977.9, 8], 135977.9],
])('uses the given maximum of a bar chart, unless a value is larger: %j → %j', (values, expected) => {
  expect(drawn('bar', { categories, series: series(values) }, { max: 70 }).xAxis.max).toBe(expected)
})

test("keeps the colours of a ring chart's shares if one share is zero", () => {
  const data = [0, 5, -2, '3'].map((value, at) => ({ name: `${at}`, value }))
  const ring = drawn('ring', { series: series(data) })
  expect(
    ring.series.data.map(({ value, itemStyle }: { value: number; itemStyle: { color: string } }) => [
      value,
      itemStyle.color,
    ]),
  ).toEqual([
    [5, 'var(--chart-2)'],
    [3, 'var(--chart-4)'],
  ])
})

test.each([
  [0.7606, [0.7606, '76.06%']],
  ['0.07', [0.07, '7%']],
  [1.5, [1, '150%']],
  [-0.2, [0, '-20%']],
])('fills an arc chart according to the value %j and shows the percentage', (data, expected) => {
  const [ground, filled] = drawn('arcbar', { series: [{ name: '耗卡率', data }] }).series
  expect([filled.data[0].value, /\|(.*)}/.exec(ground.label.formatter)![1]]).toEqual(expected)
})

test.each<[string, ChartType, ChartData, boolean]>([
  ['no categories', 'bar', { categories: [], series: series([]) }, false],
  ['only missing values', 'line', { categories, series: series([null, '', undefined]) }, false],
  ['zeros', 'line', { categories, series: series([0, 0, 0]) }, true],
  ['no shares', 'pie', { series: series([]) }, false],
  ['an arc without a value', 'arcbar', { series: [{ name: '', data: null }] }, false],
  ['an empty arc', 'arcbar', { series: [{ name: '', data: 0 }] }, true],
])('detects whether a chart has any values to draw: %s', (_, type, data, expected) => {
  expect(hasAnyNumber(toChartTable(type, data))).toBe(expected)
})

test.each([
  [9999, '9999'],
  ['12846.5', '12\u2009846.5'],
  [-1234567, '-1\u2009234\u2009567'],
  ['0.123456', '0.123456'],
  [null, ''],
])('shows the number %j in a chart as "%s"', (figure, text) => {
  expect(groupDigits(figure)).toBe(text)
})
