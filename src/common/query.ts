import { parseJsonWithLongIds } from './json'

export type Query = Readonly<Record<string, string>>

/** What a page's address may hold: enough to find its record again. The record itself would stay there, with all its data. */
export type PageQuery = Readonly<Record<string, string | number | boolean | null | undefined>>

/** Back ends have null for a field without a value, which is then missing in the address. */
export const pageQueryText = (values: PageQuery): string =>
  queryText(Object.fromEntries(Object.entries(values).map(([name, value]) => [name, value ?? undefined])))

/** What a caller may put into a query: records go as JSON text, members without a value are left out. */
export type QueryValues = Readonly<Record<string, string | number | boolean | object | null | undefined>>

/** "a=1&b=2", each value encoded once. */
export const queryText = (values: QueryValues): string =>
  Object.entries(values)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeUrlText(toText(value))}`)
    .join('&')

/** The same for a back end, which takes a list as its comma-joined text; signatures cover it so. */
export const formQueryText = (values: object): string =>
  queryText(
    Object.fromEntries(
      Object.entries(values).map(([name, value]) => [name, Array.isArray(value) ? String(value) : value]),
    ),
  )

/** path`/mall/shopinfo/${id}`: each value encoded once. One of dots alone would lead out of its place, encoded or not. */
export const path = (texts: TemplateStringsArray, ...values: (string | number)[]): string =>
  String.raw({ raw: texts }, ...values.map((value) => encodeUrlText(String(value)).replace(/^\.+$/, '')))

/** A field with a limit may cut an emoji in half, which cannot be encoded. */
const encodeUrlText = (text: string) => encodeURIComponent(text.toWellFormed())

const toText = (value: QueryValues[string]) =>
  typeof value === 'object' && value ? JSON.stringify(value) : String(value)

/** Decodes each value once; "+" stays "+", and a broken "%" stays as it came. */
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

/** A record handed over in a query. Some senders encode it twice. */
export function parseJsonParam<T>(text: string | undefined): T | undefined {
  for (const form of [text ?? '', decodeUrlText(text ?? '')]) {
    try {
      return parseJsonWithLongIds(form) as T
    } catch {
      // Not this form.
    }
  }
  return undefined
}

/** A broken "%" stays as it came. */
export function decodeUrlText(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}
