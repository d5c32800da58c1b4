import type { Query } from '../../framework/createTable.ts'

/** A page as the distribution service gives it: with the word whether it is the last one. */
export function toDistributionPage<Row>(
  rows: Row[],
  { page = '1', pageSize = '20' }: Query,
): { records: Row[]; end: boolean } {
  const [at, size] = [Number(page), Number(pageSize)]
  return { records: rows.slice((at - 1) * size, at * size), end: at * size >= rows.length }
}

/** "202612" as "2026-12". */
export const monthWithDash = (month: string): string => month.replace(/^(\d{4})(\d\d)$/, '$1-$2')

/** The same of a month or of a day: "20261224" is "2026-12-24". */
export const monthOrDayWithDashes = (monthOrDay = ''): string =>
  monthWithDash(monthOrDay).replace(/^(\d{4})(\d\d)(\d\d)$/, '$1-$2-$3')
