import type { EChartsOption, PieSeriesOption } from 'echarts'
import { hasMouse } from '@/platform/system'
import { seriesColour, parseFigure, percentText, groupDigits } from './chartData'
import type { ChartOpts, ChartTable, ChartType, Figure } from './chartData'

const label = { color: 'var(--chart-label)', fontSize: 12 }
const truncated = { overflow: 'truncate', ellipsis: '…' } as const
const strongLabel = { color: 'var(--ink)', fontWeight: 600 } as const
const grid = { lineStyle: { color: 'var(--chart-grid)', type: 'dashed' } } as const
/** Disables highlighting, because the chart library can't calculate highlight colours from CSS variables. */
const emphasis = { disabled: true }

/** Converts a value for the chart library, which expects "-" if the value is unknown. */
const toChartValue = (figure: Figure) => parseFigure(figure) ?? '-'

const rowNames = ({ rows }: ChartTable) => rows.map(({ name }) => name)
const allNumbers = ({ rows }: ChartTable) =>
  rows.flatMap(({ values }) => values.flatMap((figure) => parseFigure(figure) ?? []))
const columnFigures = ({ rows }: ChartTable, at: number) => rows.map(({ values }) => values[at])

/** Approximate width of a line chart on a phone, in pixels. */
const LINE_WIDTH = 250

function lineOption(table: ChartTable): EChartsOption {
  const last = table.rows.length - 1
  const width = Math.min(88, Math.max(0, ...rowNames(table).map((name) => 7 * name.length)))
  const step = Math.ceil((last * (width + 8)) / LINE_WIDTH) || 1
  return {
    grid: { left: 0, right: 4, top: 8, bottom: 0, outerBoundsMode: 'same', outerBoundsContain: 'axisLabel' },
    xAxis: {
      type: 'category',
      data: rowNames(table),
      boundaryGap: table.rows.length === 1,
      axisTick: { show: false },
      axisLine: { lineStyle: { color: 'var(--edge)' } },
      axisLabel: {
        ...label,
        ...truncated,
        width: 88,
        hideOverlap: true,
        // Shows a label for the newest day, and for earlier days at equal distances.
        interval: (at) => (last - at) % step === 0,
      },
    },
    yAxis: {
      type: 'value',
      splitNumber: 4,
      splitLine: grid,
      axisLabel: { ...label, formatter: groupDigits },
    },
    series: table.columns.map((name, at) => ({
      type: 'line',
      name,
      emphasis,
      smooth: 0.3,
      smoothMonotone: 'x',
      showAllSymbol: true,
      // Different symbols help users who can't tell the colours of two lines apart.
      symbol: at % 2 ? 'emptyCircle' : 'circle',
      symbolSize: table.rows.length > 12 ? 4 : 6,
      data: columnFigures(table, at).map(toChartValue),
    })),
  }
}

/** Width of the names beside the bars of a chart, in pixels. `GAP` is the space between a name and its bar. */
const NAME_WIDTH = 72
const GAP = 12

const isNegative = (figure: Figure) => Number(figure) < 0
/** Estimates the width of the longest number beside the bars, in pixels. All digits have the same width. */
const labelWidth = (figures: Figure[]) =>
  Math.max(0, ...figures.map((figure) => 8.5 * groupDigits(figure).length))

function barOption(table: ChartTable, full = 0): EChartsOption {
  const numbers = allNumbers(table)
  const [min, max] = [Math.min(0, ...numbers), Math.max(full, ...numbers)]
  const figures = table.rows.flatMap(({ values }) => values)
  const margin = GAP + labelWidth(figures.filter(isNegative))
  return {
    grid: {
      left: NAME_WIDTH + margin,
      right: GAP + labelWidth(figures),
      top: 0,
      bottom: 0,
      outerBoundsMode: 'none',
    },
    xAxis: { type: 'value', show: false, min, max: max || (min ? 0 : 1) },
    yAxis: {
      type: 'category',
      inverse: true,
      data: rowNames(table),
      axisTick: { show: false },
      axisLine: { show: !min, onZero: false, lineStyle: { color: 'var(--edge)' } },
      axisLabel: { color: 'var(--ink-2)', fontSize: 14, ...truncated, width: NAME_WIDTH, margin },
    },
    series: table.columns.map((name, at) => ({
      type: 'bar',
      name,
      emphasis,
      barMaxWidth: 24,
      barGap: '0%',
      label: { ...strongLabel, show: true, fontSize: 14, distance: 8 },
      data: columnFigures(table, at).map((figure) => ({
        value: toChartValue(figure),
        label: { formatter: groupDigits(figure), position: isNegative(figure) ? 'left' : 'right' },
        itemStyle: { borderRadius: isNegative(figure) ? [4, 0, 0, 4] : [0, 4, 4, 0] },
      })),
    })),
  }
}

/** Returns the chart library's options for a pie or ring chart. Shares of zero or less are left out. */
function pieOption({ columns, rows }: ChartTable, hole = 0): EChartsOption {
  const radius = rows.some(({ labelShow = true }) => labelShow) ? 56 : 92
  return {
    series: {
      type: 'pie',
      name: columns[0],
      emphasis,
      radius: [`${hole * radius}%`, `${radius}%`],
      emptyCircleStyle: { color: 'var(--well)' },
      itemStyle: { borderColor: 'var(--sheet)', borderWidth: 2 },
      label: { ...label, color: 'var(--ink-2)', lineHeight: 16, bleedMargin: 0 },
      labelLayout: { hideOverlap: true },
      labelLine: { length: 14, length2: 4, lineStyle: { color: 'var(--edge)' } },
      data: rows.flatMap(({ name, values: [figure], labelShow = true }, at) => {
        const value = parseFigure(figure) ?? 0
        const itemStyle = { color: seriesColour(at) }
        const text = { show: labelShow, formatter: `${name}\n${groupDigits(figure)}` }
        return value > 0 ? { name, value, itemStyle, label: text, labelLine: { show: labelShow } } : []
      }),
    },
  }
}

function radarOption(table: ChartTable, full?: number): EChartsOption {
  const numbers = allNumbers(table)
  const max = Math.max(full ?? 0, ...numbers) || 1
  return {
    radar: {
      shape: 'circle',
      // The first axis of the radar chart points to the right instead of up.
      startAngle: 0,
      clockwise: true,
      radius: '66%',
      splitNumber: 5,
      splitArea: { show: false },
      splitLine: grid,
      axisLine: { lineStyle: { color: 'var(--chart-grid)' } },
      axisName: { ...label, color: 'var(--ink-2)' },
      indicator: rowNames(table).map((name) => ({
        name,
        min: Math.min(0, ...numbers),
        max,
        nameTruncate: { maxWidth: 60, ellipsis: '…' },
      })),
    },
    series: {
      type: 'radar',
      emphasis,
      symbolSize: 4,
      data: table.columns.map((name, at) => ({
        name,
        value: columnFigures(table, at).map(toChartValue),
        symbol: at % 2 ? 'emptyCircle' : 'circle',
      })),
    },
  }
}

/** Shape of an arc chart: from the lower left to the lower right, open at the bottom. */
const arc: PieSeriesOption = {
  type: 'pie',
  silent: true,
  radius: ['84%', '98%'],
  center: ['50%', '56%'],
  startAngle: 225,
  endAngle: -45,
}

function gaugeOption({ rows: [row] }: ChartTable, title = percentText(row?.values[0])): EChartsOption {
  const full = Math.min(Math.max(parseFigure(row?.values[0]) ?? 0, 0), 1)
  const filled = (color: string) => ({ color, borderRadius: '50%' })
  return {
    tooltip: { show: false },
    series: [
      {
        ...arc,
        animation: false,
        label: {
          show: true,
          position: 'center',
          formatter: `{title|${title}}\n${row?.name}`,
          ...label,
          rich: { title: { ...strongLabel, fontSize: 28, lineHeight: 36 } },
        },
        data: [{ value: 1, itemStyle: filled('var(--pressed)') }],
      },
      {
        ...arc,
        label: { show: false },
        data: [
          { value: full, itemStyle: filled(seriesColour(0)) },
          { value: 1 - full, itemStyle: { color: 'none' } },
        ],
      },
    ],
  }
}

const options: Record<ChartType, (table: ChartTable, opts: ChartOpts) => EChartsOption> = {
  line: lineOption,
  bar: (table, { max }) => barOption(table, max),
  pie: (table) => pieOption(table),
  ring: (table) => pieOption(table, 0.7),
  radar: (table, { max }) => radarOption(table, max),
  arcbar: (table, { title }) => gaugeOption(table, title),
}

export const toEChartsOption = (type: ChartType, table: ChartTable, opts: ChartOpts = {}): EChartsOption => ({
  color: Array.from({ length: 9 }, (_, at) => seriesColour(at)),
  tooltip: {
    trigger: type === 'line' || type === 'bar' ? 'axis' : 'item',
    // Phones show values after a tap, but not while the user scrolls the page.
    triggerOn: hasMouse ? 'mousemove' : 'click',
    transitionDuration: 0,
    confine: true,
    backgroundColor: 'var(--display)',
    borderWidth: 0,
    padding: [8, 12],
    textStyle: { color: 'var(--display-ink)', fontSize: 12 },
    axisPointer: { type: type === 'bar' ? 'none' : 'line', lineStyle: { color: 'var(--edge)' } },
    valueFormatter: (value) => groupDigits(value as Figure),
  },
  ...options[type](table, opts),
})
