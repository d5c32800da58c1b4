/** Removes rows without a value in the field `key`, and rows whose value has occurred before. */
export function reduceArr<Row extends object>(rows: readonly Row[], key = 'id' as keyof Row): Row[] {
  const first = new Map<string, Row>()
  for (const row of rows) {
    const value = row[key]
    if (value && !first.has(String(value))) first.set(String(value), row)
  }
  return [...first.values()]
}

/** Returns a list without the item. If the list doesn't contain the item, returns the list with the item at its end. */
export const toggle = <Item>(list: readonly Item[], item: Item): Item[] =>
  list.includes(item) ? list.filter((one) => one !== item) : [...list, item]
