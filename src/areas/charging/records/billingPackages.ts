/** Price package that the user enters for a charging site. Fields that the user hasn't filled in are missing. */
export type PackageRow = Partial<Record<'gaodan' | 'price' | 'name' | 'times' | 'amount', string>>

/** Returns the lower bound of a power level, which is the upper bound of the previous level. */
export const gearLowerBound = (gears: readonly PackageRow[], index: number): string =>
  index ? (gears[index - 1]?.gaodan ?? '') : '0'

/** Returns a copy of the rows in which the row at `index` has moved up by one. */
export const moveRowUp = <Row>(rows: readonly Row[], index: number): Row[] =>
  index ? [...rows.slice(0, index - 1), rows[index]!, rows[index - 1]!, ...rows.slice(index + 1)] : [...rows]
