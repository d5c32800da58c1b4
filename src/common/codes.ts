/** Codes and switches come from the back ends as numbers and as texts. */
export type Code = number | string

/** On for true and 1. */
export type Switch = Code | boolean | null | undefined

/** is(order.status, 2, 3): whether a code is one of these. */
export const is = (code: Switch, ...wanted: readonly Code[]): boolean =>
  code !== undefined && wanted.some((one) => String(one) === String(code))

export const isOn = (value: Switch): boolean => value === true || is(value, 1)

/** A free delivery costs 0, which is not nothing. */
export const isEmpty = (value: unknown): value is undefined | null | '' =>
  value === undefined || value === null || value === ''

/** What a table of codes and their words has for one: nothing for a code that it doesn't know. */
export const codeText = (code: Switch, textsByCode: Readonly<Record<number, string>>): string =>
  textsByCode[String(code) as unknown as number] ?? ''

/** What a picker offers of such a table. */
export const toCodeOptions = (
  textsByCode: Readonly<Record<number, string>>,
): { id: number; name: string }[] =>
  Object.entries(textsByCode).map(([id, name]) => ({ id: Number(id), name }))

export const sexes = [
  { value: 1, label: '男' },
  { value: 2, label: '女' },
] as const
