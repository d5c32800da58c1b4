const keys = new WeakMap<object, number>()
let count = 0

/**
 * For rows that have no id yet. Each keeps its element when one above it goes: what is typed stays in its field, and a second
 * tap on "删除" is not meant for the row that has moved up.
 */
export function uniqueKeyOf(row: object): number {
  if (!keys.has(row)) keys.set(row, ++count)
  return keys.get(row)!
}
