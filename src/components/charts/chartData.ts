/** As back ends give it: some send texts, and null where there is none. */
export type Figure = number | string | null | undefined

/** Back ends leave out some names, too. */
type Name = string | null | undefined

export type ChartType = 'line' | 'bar' | 'pie' | 'ring' | 'radar' | 'arcbar'

export interface Share {
  name: Name
  value: Figure
  /** False where the page itself says beside the chart what the share is. */
  labelShow?: boolean
}

export interface ChartData {
  /** What the values of each series stand for; the shares of a pie or a ring have names of their own. */
  categories?: readonly Name[]
  series?: readonly {
    name: string
    /** One value for each category, the shares of a pie or a ring, or how much of an arc is full: from 0 to 1. */
    data: readonly Figure[] | readonly Share[] | Figure
  }[]
}

export interface ChartOpts {
  /** In the middle of an arc, if it isn't the percentage. */
  title?: string
  /** What a full bar, or a full axis of a radar, stands for, if no value is larger. */
  max?: number
}

/** A chart's figures as rows, one for each category or share. */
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

/** Whether there is any figure to draw. */
export const hasAnyNumber = ({ rows }: ChartTable): boolean =>
  rows.some(({ values }) => values.some((figure) => parseFigure(figure) !== undefined))

/** Series take the look's colours in order. */
export const seriesColour = (index: number): string => `var(--chart-${(index % 9) + 1})`

export const percentText = (fraction: Figure): string =>
  `${Number((100 * (parseFigure(fraction) ?? 0)).toFixed(2))}%`

/** As it was sent; from five digits on, groups of three are set apart by room. */
export const groupDigits = (figure: Figure): string =>
  String(figure ?? '').replace(/^([-+]?)(\d{5,})/, (_, sign: string, whole: string) =>
    sign.concat(whole.replace(/\B(?=(\d{3})+$)/g, '\u2009')),
  )
