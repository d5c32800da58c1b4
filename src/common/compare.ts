import { isDeepEqual, isRecord } from './json'

/** Converts a value to text, because forms turn numbers into texts, and 0 or 1 into booleans. */
export function normalize(value: unknown): unknown {
  if (typeof value === 'object') return value ?? ''
  return String(typeof value === 'boolean' ? Number(value) : (value ?? ''))
}

/** Whether the user has left a value unchanged. To find out whether a back end has stored a value, use `isEquivalent`. */
export const isUnchanged = (before: unknown, after: unknown): boolean =>
  isDeepEqual(normalize(before), normalize(after))

/**
 * Returns the rows that are new or whose `field` the user has changed. Forms validate only these rows, so that old data doesn't
 * block saving. Without `before`, all rows are new.
 */
export const changedRows = <Row extends { id?: string }>(
  field: keyof Row,
  rows: readonly Row[],
  before?: readonly Row[] | null,
): Row[] =>
  rows.filter((row) => {
    const stored = before?.find(({ id }) => id && id === row.id)
    return !stored || !isUnchanged(stored[field], row[field])
  })

/**
 * Matches the ending and the query in the URL of a media file or PDF. The query is only a signature, which can change with each
 * request.
 */
const urlSignature =
  /(\.(?:jpe?g|png|gif|webp|bmp|svg|hei[cf]|avif|tiff?|mp4|m4v|mov|webm|avi|3gp|mp3|m4a|aac|wav|amr|ogg|pdf))\?[^\s"',<>]*/gi

/** Reduces a value to its content. Of HTML, only the texts and the addresses of files and links are left. */
function toContent(value: unknown): string {
  const text = String(normalize(value)).trim().replace(urlSignature, '$1')
  if (/<[a-z][^>]*>/i.test(text))
    return text
      .replace(/<[a-z/][^>]*>/gi, (tag) => / (?:src|href)=["']([^"']*)/i.exec(tag)?.[1] ?? '')
      .replace(/&(?:nbsp|quot|amp|lt|gt);|[\s"&<>]/g, '')
  // Long ids stay texts: as numbers they would lose their last digits.
  return text && text.length < 15 && Number.isFinite(Number(text)) ? String(Number(text) || '') : text
}

/**
 * Whether two values have the same content, e.g. what was sent and what the back end has stored. Ignores what back ends change:
 * spaces at the ends of texts, the format of numbers and HTML, signatures in file URLs, 0 instead of an empty field, the order of
 * lists, and fields that only one record has.
 */
export function isEquivalent(one: unknown, other: unknown): boolean {
  if (Array.isArray(one) && Array.isArray(other))
    return one.length === other.length && one.every((value) => other.some((now) => isEquivalent(value, now)))
  if (isRecord(one) && isRecord(other))
    return Object.keys(one).every((field) => !(field in other) || isEquivalent(one[field], other[field]))
  return toContent(one) === toContent(other)
}
