/** A code from a back end, e.g. the status of an order. The same code can arrive as a number or as a text. */
export type Code = number | string

/** An on/off value from a back end. Both true and 1 mean on. */
export type Switch = Code | boolean | null | undefined

/** Whether a code is one of the wanted codes, e.g. is(order.status, 2, 3). */
export const is = (code: Switch, ...wanted: readonly Code[]): boolean =>
  code !== undefined && wanted.some((one) => String(one) === String(code))

export const isOn = (value: Switch): boolean => value === true || is(value, 1)

/** Whether a value is missing. 0 counts as a value, e.g. for a free delivery. */
export const isEmpty = (value: unknown): value is undefined | null | '' =>
  value === undefined || value === null || value === ''

/** Returns the text of a code, or an empty text for an unknown code. */
export const codeText = (code: Switch, textsByCode: Readonly<Record<number, string>>): string =>
  textsByCode[String(code) as unknown as number] ?? ''

/** Turns a table of codes and texts into the options of a picker. */
export const toCodeOptions = (
  textsByCode: Readonly<Record<number, string>>,
): { id: number; name: string }[] =>
  Object.entries(textsByCode).map(([id, name]) => ({ id: Number(id), name }))

export const sexes = [
  { value: 1, label: '男' },
  { value: 2, label: '女' },
] as const
