import { computed } from 'vue'

interface ListedOptions<Row> {
  rows: readonly Row[]
  valueKey: string
  labelKey: string
  noteOf?: (row: Row) => string | null | undefined
}

/**
 * Returns a function that builds the second line of an option, e.g. a phone number. If two options would look the same, this line
 * also contains their ids.
 */
export function useNotesWithIdIfAmbiguous<Row extends object>(
  getOptions: () => ListedOptions<Row>,
): (row: Row) => string {
  const linesOf = (row: Row) =>
    `${fieldText(row, getOptions().labelKey)}\n${getOptions().noteOf?.(row) ?? ''}`
  const shared = computed(() => {
    const seen = new Set<string>()
    const lines = getOptions().rows.map(linesOf)
    return new Set(lines.filter((one) => seen.has(one) || !seen.add(one)))
  })
  return (row: Row) => {
    const number = fieldText(row, getOptions().valueKey)
    return [getOptions().noteOf?.(row), number && shared.value.has(linesOf(row)) && `编号:${number}`]
      .filter(Boolean)
      .join(' ')
  }
}

/** Reads a field as text, so that ids can be compared even if some back ends send them as numbers. */
export const fieldText = (row: object, key: string): string =>
  String((row as Record<string, unknown>)[key] ?? '')
