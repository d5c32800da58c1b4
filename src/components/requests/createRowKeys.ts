/**
 * Creates keys that identify the rows of a list. A key consists of the values in `fields` or, if all these values are empty, of
 * the whole row.
 */
export function createRowKeys<Row extends object>(
  fields: readonly (keyof Row)[],
): { keyOf: (row: Row) => string | undefined; assignKeys: (rows: readonly Row[]) => void } {
  const keys = new WeakMap<Row, string>()
  const textOf = (row: Row) => fields.map((field) => String(row[field] ?? '')).join(' ')

  return {
    keyOf: (row: Row) => keys.get(row),
    /** Assigns keys to the rows of one response. Identical rows get different keys. */
    assignKeys(rows: readonly Row[]) {
      const counts = new Map<string, number>()
      for (const row of rows) {
        const text = textOf(row).trim() || JSON.stringify(row)
        const count = (counts.get(text) ?? 0) + 1
        counts.set(text, count)
        keys.set(row, count > 1 ? `${text} ${count}` : text)
      }
    },
  }
}
