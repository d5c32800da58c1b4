/**
 * Parses JSON. JavaScript would change the last digits of long ids, so numbers that it can't store exactly become texts. In
 * record fields, all numbers with 15 or more digits become texts, because callers expect texts there.
 */
export function parseJsonWithLongIds(text: string): unknown {
  // Texts without long numbers are parsed by the browser, which is faster.
  if (!/(^|[:[,\s])\d{15}/.test(text)) return JSON.parse(text)
  // The closing quote is optional in this regular expression. Otherwise, a truncated response would take very long to parse.
  return JSON.parse(
    text.replace(/"[^"\\]*(?:\\.[^"\\]*)*"?|-?\d[\d.eE+-]*/g, (token, at: number) =>
      /^\d{15,}$/.test(token) && (text[at - 1] === ':' || !Number.isSafeInteger(Number(token)))
        ? `"${token}"`
        : token,
    ),
  )
}

export type Fields = Record<string, unknown>

export const isRecord = (value: unknown): value is Fields => Object(value) === value && !Array.isArray(value)

/** Copies a record with its nested records. */
export const deepCopy = <Data>(data: Data): Data => JSON.parse(JSON.stringify(data)) as Data

/**
 * Adds default values for missing fields to a record. Also replaces null by the default if the field is a list, because back ends
 * send null for an empty list.
 */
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

/** Compares two values as JSON texts, so the order of their fields counts. */
export const isDeepEqual = (one: unknown, other: unknown): boolean =>
  JSON.stringify(one) === JSON.stringify(other)
