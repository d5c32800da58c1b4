import { isEmpty } from '@/common/codes'

/** Copies the values of `fields` into every row. Empty values aren't copied. */
export function copyFilledFieldsToAllRows<Row extends object>(
  rows: readonly Row[],
  fields: Partial<Row>,
): void {
  const filled = Object.fromEntries(Object.entries(fields).filter(([, value]) => !isEmpty(value)))
  for (const row of rows) Object.assign(row, filled)
}
