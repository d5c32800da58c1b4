/** Keeps the first record of each `key`; those without one are left out. Identifiers come as numbers and as texts. */
export function reduceArr<Row extends object>(rows: readonly Row[], key = 'id' as keyof Row): Row[] {
  const first = new Map<string, Row>()
  for (const row of rows) {
    const value = row[key]
    if (value && !first.has(String(value))) first.set(String(value), row)
  }
  return [...first.values()]
}
