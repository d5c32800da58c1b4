/** A row of what a site sells, as typed; what nobody has typed yet is missing. */
export type PackageRow = Partial<Record<'gaodan' | 'price' | 'name' | 'times' | 'amount', string>>

/** The low bound of a power gear: it begins where the one before it ends. */
export const didanOf = (gears: readonly PackageRow[], at: number): string =>
  at ? (gears[at - 1]?.gaodan ?? '') : '0'

/** With the one at this place a place further up. */
export const movedUp = <Row>(rows: readonly Row[], at: number): Row[] =>
  at ? [...rows.slice(0, at - 1), rows[at]!, rows[at - 1]!, ...rows.slice(at + 1)] : [...rows]
