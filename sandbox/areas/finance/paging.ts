import type { Query } from '../../framework/createTable.ts'

/**
 * Returns one page of rows in the format of the distribution service, which manages agents and their commissions. `end` is true
 * for the last page.
 */
export function toDistributionPage<Row>(
  rows: Row[],
  { page = '1', pageSize = '20' }: Query,
): { records: Row[]; end: boolean } {
  const [at, size] = [Number(page), Number(pageSize)]
  return { records: rows.slice((at - 1) * size, at * size), end: at * size >= rows.length }
}

/** Adds a dash to a month, e.g. "202612" → "2026-12". */
export const monthWithDash = (month: string): string => month.replace(/^(\d{4})(\d\d)$/, '$1-$2')

/** Adds dashes to a month or day, e.g. "20261224" → "2026-12-24". */
export const monthOrDayWithDashes = (monthOrDay = ''): string =>
  monthWithDash(monthOrDay).replace(/^(\d{4})(\d\d)(\d\d)$/, '$1-$2-$3')
