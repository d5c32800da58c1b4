const keys = new WeakMap<object, number>()
let count = 0

/**
 * Returns a unique key for a row without an id. If the key were the row's index, Vue would mix up the input fields after another
 * row is deleted.
 */
export function uniqueKeyOf(row: object): number {
  if (!keys.has(row)) keys.set(row, ++count)
  return keys.get(row)!
}
