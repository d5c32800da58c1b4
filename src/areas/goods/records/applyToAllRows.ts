import { isEmpty } from '@/common/codes'

/** Sets in all rows what was typed for all. A field that was left open keeps what each row has. */
export function applyToAllRows<Row extends object>(rows: readonly Row[], values: Partial<Row>): void {
  const filled = Object.fromEntries(Object.entries(values).filter(([, value]) => !isEmpty(value)))
  for (const row of rows) Object.assign(row, filled)
}
