import { parseJsonWithLongIds } from './json'

export type Query = Readonly<Record<string, string>>

/** Parameters of a page. They are visible in the page's address, so they contain ids instead of whole records. */
export type PageQuery = Readonly<Record<string, string | number | boolean | null | undefined>>

/** Builds the query in a page's address. Leaves out fields with null, which back ends send for empty fields. */
export const pageQueryText = (values: PageQuery): string =>
  queryText(Object.fromEntries(Object.entries(values).map(([name, value]) => [name, value ?? undefined])))

/** Values for a query. Objects are sent as JSON. Undefined values are left out. */
export type QueryValues = Readonly<Record<string, string | number | boolean | object | null | undefined>>

/** Builds a query such as "a=1&b=2" and encodes its values. */
export const queryText = (values: QueryValues): string =>
  Object.entries(values)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeUrlText(toText(value))}`)
    .join('&')

/**
 * Builds a query in which lists are joined by commas, as some back ends expect. The signatures of requests also contain lists in
 * this form.
 */
export const formQueryText = (values: object): string =>
  queryText(
    Object.fromEntries(
      Object.entries(values).map(([name, value]) => [name, Array.isArray(value) ? String(value) : value]),
    ),
  )

/**
 * Builds a URL path with encoded values, e.g. path`/mall/shopinfo/${id}`. Removes values such as "..", which would lead to
 * another path.
 */
export const path = (texts: TemplateStringsArray, ...values: (string | number)[]): string =>
  String.raw({ raw: texts }, ...values.map((value) => encodeUrlText(String(value)).replace(/^\.+$/, '')))

/**
 * Encodes a text for a URL. A length limit can cut an emoji in half. Half an emoji is replaced, because encodeURIComponent would
 * throw an error.
 */
const encodeUrlText = (text: string) => encodeURIComponent(text.toWellFormed())

const toText = (value: QueryValues[string]) =>
  typeof value === 'object' && value ? JSON.stringify(value) : String(value)

/** Parses and decodes a query. Keeps "+" and an invalid "%" unchanged. */
export const parseQuery = (text: string): Query =>
  Object.fromEntries(
    text
      .split('&')
      .filter(Boolean)
      .map((pair) => {
        const at = pair.indexOf('=')
        return at < 0
          ? [decodeUrlText(pair), '']
          : [decodeUrlText(pair.slice(0, at)), decodeUrlText(pair.slice(at + 1))]
      }),
  )

/** Parses JSON from a query parameter. Also accepts JSON that was encoded twice. */
export function parseJsonParam<T>(text: string | undefined): T | undefined {
  for (const form of [text ?? '', decodeUrlText(text ?? '')]) {
    try {
      return parseJsonWithLongIds(form) as T
    } catch {
      // The JSON may have been encoded twice, so the text is decoded and parsed again.
    }
  }
  return undefined
}

/** Decodes a text. Returns it unchanged if it contains an invalid "%". */
export function decodeUrlText(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}
