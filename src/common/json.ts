/**
 * Reads JSON without harming long numbers: an identifier of 19 digits that comes as a number would lose its last ones,
 * so it becomes a text. So does every member value of 15 and more digits, for callers expect such a one as a text.
 */
export function parseJsonWithLongIds(text: string): unknown {
  // Most identifiers come as texts already, and nothing is to be done.
  if (!/(^|[:[,\s])\d{15}/.test(text)) return JSON.parse(text)
  // The closing quote is optional: a text that breaks off would be tried again from each of its quotes.
  return JSON.parse(
    text.replace(/"[^"\\]*(?:\\.[^"\\]*)*"?|-?\d[\d.eE+-]*/g, (token, at: number) =>
      /^\d{15,}$/.test(token) && (text[at - 1] === ':' || !Number.isSafeInteger(Number(token)))
        ? `"${token}"`
        : token,
    ),
  )
}

/** A record to change while the one that was handed over stays as it is. */
export const deepCopy = <Data>(data: Data): Data => JSON.parse(JSON.stringify(data)) as Data

/** A stored record with all fields of `defaults`: back ends leave some out, and have null for an empty list. */
export function fillMissingFields<Full extends object>(
  record: Partial<Full> | null | undefined,
  defaults: Full,
): Full {
  const isGap = ([field, value]: [string, unknown]) =>
    value === undefined || (value === null && Array.isArray(defaults[field as keyof Full]))
  return {
    ...defaults,
    ...Object.fromEntries(Object.entries(record ?? {}).filter((entry) => !isGap(entry))),
  }
}

/** Whether two records or lists say the same. */
export const isDeepEqual = (one: unknown, other: unknown): boolean =>
  JSON.stringify(one) === JSON.stringify(other)
