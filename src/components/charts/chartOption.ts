import type { EChartsOption, PieSeriesOption } from 'echarts'
import { colourOf, numberIn, percentOf, spaced } from './chartData'
import type { ChartOpts, ChartTable, ChartType, Figure } from './chartData'

const label = { color: 'var(--chart-label)', fontSize: 12 }
const cut = { overflow: 'truncate', ellipsis: '…' } as const
const strong = { color: 'var(--ink)', fontWeight: 600 } as const
const grid = { lineStyle: { color: 'var(--chart-grid)', type: 'dashed' } } as const
/** The library can reckon no other shade of a colour that is a token. */
const emphasis = { disabled: true }

/** The library's gap for what isn't known. */
const valueOf = (figure: Figure) => numberIn(figure) ?? '-'

const namesIn = ({ rows }: ChartTable) => rows.map(({ name }) => name)
const numbersIn = ({ rows }: ChartTable) =>
  rows.flatMap(({ values }) => values.flatMap((figure) => numberIn(figure) ?? []))
const figuresOf = ({ rows }: ChartTable, at: number) => rows.map(({ values }) => values[at])

/** How far the points of a line stretch on a phone. */
const STRETCH = 250

function lineOption(table: ChartTable): EChartsOption {
  const last = table.rows.length - 1
  const width = Math.min(88, Math.max(0, ...namesIn(table).map((name) => 7 * name.length)))
  const step = Math.ceil((last * (width + 8)) / STRETCH) || 1
  return {
    grid: { left: 0, right: 4, top: 8, bottom: 0, outerBoundsMode: 'same', outerBoundsContain: 'axisLabel' },
    xAxis: {
      type: 'category',
      data: namesIn(table),
      boundaryGap: table.rows.length === 1,
      axisTick: { show: false },
      axisLine: { lineStyle: { color: 'var(--edge)' } },
      axisLabel: {
        ...label,
        ...cut,
        width: 88,
        hideOverlap: true,
        // The newest day is named, and those before it at even distances.
        interval: (at) => (last - at) % step === 0,
      },
    },
    yAxis: {
      type: 'value',
      splitNumber: 4,
      splitLine: grid,
      axisLabel: { ...label, formatter: spaced },
    },
    series: table.columns.map((name, at) => ({
      type: 'line',
      name,
      emphasis,
      smooth: 0.3,
      smoothMonotone: 'x',
      showAllSymbol: true,
      // Not everybody tells the colours of two lines apart.
      symbol: at % 2 ? 'emptyCircle' : 'circle',
      symbolSize: table.rows.length > 12 ? 4 : 6,
      data: figuresOf(table, at).map(valueOf),
    })),
  }
}

/** The width of the names beside the bars, and of the gap behind them. */
const NAMES = 72
const GAP = 12

const isBelow = (figure: Figure) => Number(figure) < 0
/** Figures are equally wide on every phone. */
const roomFor = (figures: Figure[]) => Math.max(0, ...figures.map((figure) => 8.5 * spaced(figure).length))

function barOption(table: ChartTable, full = 0): EChartsOption {
  const numbers = numbersIn(table)
  const [min, max] = [Math.min(0, ...numbers), Math.max(full, ...numbers)]
  const figures = table.rows.flatMap(({ values }) => values)
  const margin = GAP + roomFor(figures.filter(isBelow))
  return {
    grid: { left: NAMES + margin, right: GAP + roomFor(figures), top: 0, bottom: 0, outerBoundsMode: 'none' },
    xAxis: { type: 'value', show: false, min, max: max || (min ? 0 : 1) },
    yAxis: {
      type: 'category',
      inverse: true,
      data: namesIn(table),
      axisTick: { show: false },
      axisLine: { show: !min, onZero: false, lineStyle: { color: 'var(--edge)' } },
      axisLabel: { color: 'var(--ink-2)', fontSize: 14, ...cut, width: NAMES, margin },
    },
    series: table.columns.map((name, at) => ({
      type: 'bar',
      name,
      emphasis,
      barMaxWidth: 24,
      barGap: '0%',
      label: { ...strong, show: true, fontSize: 14, distance: 8 },
      data: figuresOf(table, at).map((figure) => ({
        value: valueOf(figure),
        label: { formatter: spaced(figure), position: isBelow(figure) ? 'left' : 'right' },
        itemStyle: { borderRadius: isBelow(figure) ? [4, 0, 0, 4] : [0, 4, 4, 0] },
      })),
    })),
  }
}

/** What is nothing or less has no share in the whole. */
function sharesOption({ columns, rows }: ChartTable, hole = 0): EChartsOption {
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
        const value = numberIn(figure) ?? 0
        const itemStyle = { color: colourOf(at) }
        const text = { show: labelShow, formatter: `${name}\n${spaced(figure)}` }
        return value > 0 ? { name, value, itemStyle, label: text, labelLine: { show: labelShow } } : []
      }),
    },
  }
}

function radarOption(table: ChartTable, full?: number): EChartsOption {
  const numbers = numbersIn(table)
  const max = Math.max(full ?? 0, ...numbers) || 1
  return {
    radar: {
      shape: 'circle',
      // The first axis points to the right.
      startAngle: 0,
      clockwise: true,
      radius: '66%',
      splitNumber: 5,
      splitArea: { show: false },
      splitLine: grid,
      axisLine: { lineStyle: { color: 'var(--chart-grid)' } },
      axisName: { ...label, color: 'var(--ink-2)' },
      indicator: namesIn(table).map((name) => ({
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
        value: figuresOf(table, at).map(valueOf),
        symbol: at % 2 ? 'emptyCircle' : 'circle',
      })),
    },
  }
}

/** Open at the bottom: a full one ends where it has begun to fill. */
const arc: PieSeriesOption = {
  type: 'pie',
  silent: true,
  radius: ['84%', '98%'],
  center: ['50%', '56%'],
  startAngle: 225,
  endAngle: -45,
}

function arcOption({ rows: [row] }: ChartTable, title = percentOf(row?.values[0])): EChartsOption {
  const full = Math.min(Math.max(numberIn(row?.values[0]) ?? 0, 0), 1)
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
          rich: { title: { ...strong, fontSize: 28, lineHeight: 36 } },
        },
        data: [{ value: 1, itemStyle: filled('var(--pressed)') }],
      },
      {
        ...arc,
        label: { show: false },
        data: [
          { value: full, itemStyle: filled(colourOf(0)) },
          { value: 1 - full, itemStyle: { color: 'none' } },
        ],
      },
    ],
  }
}

const options: Record<ChartType, (table: ChartTable, opts: ChartOpts) => EChartsOption> = {
  line: lineOption,
  bar: (table, { max }) => barOption(table, max),
  pie: (table) => sharesOption(table),
  ring: (table) => sharesOption(table, 0.7),
  radar: (table, { max }) => radarOption(table, max),
  arcbar: (table, { title }) => arcOption(table, title),
}

/** What the chart library is to draw. */
export const optionOf = (type: ChartType, table: ChartTable, opts: ChartOpts = {}): EChartsOption => ({
  color: Array.from({ length: 9 }, (_, at) => colourOf(at)),
  tooltip: {
    trigger: type === 'line' || type === 'bar' ? 'axis' : 'item',
    // A finger that scrolls the page asks for no values.
    triggerOn: 'click',
    transitionDuration: 0,
    confine: true,
    backgroundColor: 'var(--display)',
    borderWidth: 0,
    padding: [8, 12],
    textStyle: { color: 'var(--display-ink)', fontSize: 12 },
    axisPointer: { type: type === 'bar' ? 'none' : 'line', lineStyle: { color: 'var(--edge)' } },
    valueFormatter: (value) => spaced(value as Figure),
  },
  ...options[type](table, opts),
})
