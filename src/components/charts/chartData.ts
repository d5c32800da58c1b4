/** Value as the back ends send it: a number, a number as text, or null if the value is unknown. */
export type Figure = number | string | null | undefined

/** Name of a category, or of a part of a pie or ring chart. Some back ends don't send a name. */
type Name = string | null | undefined

export type ChartType = 'line' | 'bar' | 'pie' | 'ring' | 'radar' | 'arcbar'

export interface Share {
  name: Name
  value: Figure
  /** Whether to draw a label for this share of the total. False if the page describes the shares beside the chart. */
  labelShow?: boolean
}

export interface ChartData {
  /** Names of the categories, e.g. days. Not needed for a pie or ring chart, where each share has its own name. */
  categories?: readonly Name[]
  series?: readonly {
    name: string
    /**
     * Line, bar and radar chart: one value for each category. Pie and ring chart: a list of shares. Arc chart: the filled part,
     * from 0 to 1.
     */
    data: readonly Figure[] | readonly Share[] | Figure
  }[]
}

export interface ChartOpts {
  /** Text in the middle of an arc chart. Default: the percentage. */
  title?: string
  /** Value at which a bar or a radar axis is full. If the data contains a larger value, that value is used. */
  max?: number
}

/** Data of a chart as a table, with one row for each category or share. */
export interface ChartTable {
  columns: string[]
  rows: { name: string; values: Figure[]; labelShow?: boolean }[]
}

export const parseFigure = (figure: Figure): number | undefined =>
  figure == null || figure === '' || !Number.isFinite(Number(figure)) ? undefined : Number(figure)

export function toChartTable(type: ChartType, { categories = [], series = [] }: ChartData): ChartTable {
  const columns = series.map(({ name }) => name)
  const lists = series.map(({ data }) => (Array.isArray(data) ? data : [data]))
  if (type === 'arcbar')
    return { columns: [], rows: columns.map((name, at) => ({ name, values: lists[at] ?? [] })) }
  if (type !== 'pie' && type !== 'ring')
    return {
      columns,
      rows: categories.map((name, at) => ({ name: name ?? '', values: lists.map((list) => list[at]) })),
    }
  const shares = (lists[0] ?? []) as Share[]
  return {
    columns,
    rows: shares.map(({ name, value, labelShow }) => ({ name: name ?? '', values: [value], labelShow })),
  }
}

export const hasAnyNumber = ({ rows }: ChartTable): boolean =>
  rows.some(({ values }) => values.some((figure) => parseFigure(figure) !== undefined))

/** Returns the CSS colour of a line, bar or share in a chart. The colours repeat after nine colours. */
export const seriesColour = (index: number): string => `var(--chart-${(index % 9) + 1})`

export const percentText = (fraction: Figure): string =>
  `${Number((100 * (parseFigure(fraction) ?? 0)).toFixed(2))}%`

/** Adds thin spaces between groups of three digits if a number has at least five digits, e.g. "12846.5" → "12 846.5". */
export const groupDigits = (figure: Figure): string =>
  String(figure ?? '').replace(/^([-+]?)(\d{5,})/, (_, sign: string, whole: string) =>
    sign.concat(whole.replace(/\B(?=(\d{3})+$)/g, '\u2009')),
  )
