/** Keeps the first record of each `key`; those without one are left out. Identifiers come as numbers and as texts. */
export function reduceArr<Row extends object>(rows: readonly Row[], key = 'id' as keyof Row): Row[] {
  const first = new Map<string, Row>()
  for (const row of rows) {
    const value = row[key]
    if (value && !first.has(String(value))) first.set(String(value), row)
  }
  return [...first.values()]
}

/** Returns the list without the item, or with the item at its end if the list lacks it. */
export const toggle = <Item>(list: readonly Item[], item: Item): Item[] =>
  list.includes(item) ? list.filter((one) => one !== item) : [...list, item]
