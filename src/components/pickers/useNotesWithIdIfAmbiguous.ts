import { computed } from 'vue'

interface ListedOptions<Row> {
  rows: readonly Row[]
  valueKey: string
  lableKey: string
  noteOf?: (row: Row) => string | null | undefined
}

/**
 * The second line of what one chooses from, such as a phone number. Where two would still read the same, as people of one
 * name may, it has their numbers.
 */
export function useNotesWithIdIfAmbiguous<Row extends object>(
  getOptions: () => ListedOptions<Row>,
): (row: Row) => string {
  const linesOf = (row: Row) =>
    `${fieldText(row, getOptions().lableKey)}\n${getOptions().noteOf?.(row) ?? ''}`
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

/** As a text: values come as numbers, too. */
export const fieldText = (row: object, key: string): string =>
  String((row as Record<string, unknown>)[key] ?? '')
