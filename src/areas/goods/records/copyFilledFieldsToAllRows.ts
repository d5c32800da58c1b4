import { isEmpty } from '@/common/codes'

/** Copies the filled fields into every row. Rows keep their own values of the fields that are empty in `fields`. */
export function copyFilledFieldsToAllRows<Row extends object>(
  rows: readonly Row[],
  fields: Partial<Row>,
): void {
  const filled = Object.fromEntries(Object.entries(fields).filter(([, value]) => !isEmpty(value)))
  for (const row of rows) Object.assign(row, filled)
}
