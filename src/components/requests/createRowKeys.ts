/** How the rows of a list are told from one another: by their `fields`, or by all that they hold where those are empty. */
export function createRowKeys<Row extends object>(
  fields: readonly (keyof Row)[],
): { keyOf: (row: Row) => string | undefined; assignKeys: (rows: readonly Row[]) => void } {
  const keys = new WeakMap<Row, string>()
  const textOf = (row: Row) => fields.map((field) => String(row[field] ?? '')).join(' ')

  return {
    keyOf: (row: Row) => keys.get(row),
    /** For the rows of one answer: there two are two, however alike they are. */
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
