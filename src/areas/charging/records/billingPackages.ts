/** A row of what a site sells, as typed; what nobody has typed yet is missing. */
export type PackageRow = Partial<Record<'gaodan' | 'price' | 'name' | 'times' | 'amount', string>>

/** The low bound of a power gear: it begins where the one before it ends. */
export const gearLowerBound = (gears: readonly PackageRow[], index: number): string =>
  index ? (gears[index - 1]?.gaodan ?? '') : '0'

/** With the one at this place a place further up. */
export const moveRowUp = <Row>(rows: readonly Row[], index: number): Row[] =>
  index ? [...rows.slice(0, index - 1), rows[index]!, rows[index - 1]!, ...rows.slice(index + 1)] : [...rows]
