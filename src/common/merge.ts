import { isDeepEqual, isRecord } from './json'
import type { Fields } from './json'

export interface MergeRules {
  /** Returns the key that identifies a row in a list. Default: the row's `id`. */
  keyOf?: (row: Fields) => unknown
  /**
   * Groups of fields that belong together, such as type and value. If the user has changed one field of a group, all its fields keep
   * the user's values. If this overwrites a colleague's change, the user has to confirm it.
   */
  together?: readonly (readonly string[])[]
  /**
   * Groups of fields that depend on each other, such as price and contents. The fields can be in different parts of the record. If
   * the user has changed one field of a group and a colleague another one, both changes are kept, but the user has to confirm them.
   * Of a list with ids, only added and deleted rows count. To include changes within its rows, also name their fields, e.g. `count`.
   */
  related?: readonly (readonly string[])[]
}

/** A field that a colleague has changed, and whose new value the user has to confirm or overwrite. */
export interface EditConflict {
  field: string
  /** Latest version of the record or list row that contains the field. `now` is the field's value in this version. */
  record: Fields
  now: unknown
  /** True if both changes are kept, because the fields are only `related`. False if the user's value replaces the colleague's. */
  isKept: boolean
}

const readId = ({ id }: Fields) => id

/** Converts a value to text, because forms turn numbers into texts, and 0 or 1 into booleans. */
function normalize(value: unknown): unknown {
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

/** Matches the query in the URL of a media file or PDF. It is only a signature, which can change with each request. */
const urlSignature =
  /(?<=\.(jpe?g|png|gif|webp|bmp|svg|hei[cf]|avif|tiff?|mp4|m4v|mov|webm|avi|3gp|mp3|m4a|aac|wav|amr|ogg|pdf))\?[^\s"',<>]*/gi

/** Reduces a value to its content. Of HTML, only the texts and the addresses of files and links are left. */
function toContent(value: unknown): string {
  const text = String(normalize(value)).trim().replace(urlSignature, '')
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

/** Maps the rows of a list by their keys. Returns undefined if the value isn't a list of records with unique keys. */
function rowsByKey(list: unknown, keyOf: (row: Fields) => unknown): Map<string, Fields> | undefined {
  if (!Array.isArray(list) || !list.every(isRecord)) return
  const rows = new Map(list.map((row) => [String(keyOf(row) ?? '').trim(), row]))
  return rows.size === list.length && !rows.has('') ? rows : undefined
}

/**
 * Returns the original record with those of the user's changes that the back end has already stored. `mergeLatest` uses it after the
 * response to a save got lost. Otherwise, the user's own changes would look like changes by a colleague.
 */
export function lastStateKnownToUser<Data>(
  original: Data,
  sent: Data,
  current: Data,
  { keyOf = readId }: MergeRules = {},
): Data {
  function known(read: unknown, made: unknown, now: unknown): unknown {
    if (isRecord(made) && isRecord(now)) {
      const before = Object(read) as Fields
      const fields = Object.keys({ ...before, ...made })
      return Object.fromEntries(fields.map((field) => [field, known(before[field], made[field], now[field])]))
    }
    const [before, mine, current] = [read ?? [], made, now].map((list) => rowsByKey(list, keyOf))
    if (before && mine && current) {
      // If the user has added or deleted a row, and the stored list agrees, this change was saved.
      const isKnown = (key: string) => (mine.has(key) === current.has(key) ? mine.has(key) : before.has(key))
      return [...new Set([...current.keys(), ...before.keys()])]
        .filter(isKnown)
        .map((key) => known(before.get(key), mine.get(key), current.get(key)))
    }
    // If the content hasn't changed, but e.g. its format, the user's next change is compared with the stored value.
    if (!isUnchanged(read, made) && isEquivalent(made, now)) return isEquivalent(read, now) ? now : made
    const isRowList = (list: unknown): list is Fields[] => Array.isArray(list) && list.every(isRecord)
    if (!isRowList(read) || !isRowList(made) || !isRowList(now) || made.length !== now.length) return read
    // If some rows have no id, e.g. because the user has added them, all rows are identified by their position.
    return made.map((row, at) => {
      const before = read[at] && keyOf(read[at]) === keyOf(row) ? read[at] : {}
      return known(before, row, now[at])
    })
  }

  return known(original, sent, current) as Data
}

/**
 * Merges a user's changes into the latest version of a record, which colleagues may have changed meanwhile. Pages call `mergeLatest`
 * instead, which also asks the user about conflicts. `original` is the record before the user's changes, `edited` the record after
 * them.
 *
 * If the user and a colleague have changed the same field, the user's value is kept and the field is added to `conflicts`. A
 * colleague's change to a field that is related to one of the user's changes is also added.
 */
export function mergeChanges<Data>(
  original: Data,
  edited: Data,
  latest: Data,
  { keyOf = readId, together = [], related = [] }: MergeRules = {},
  conflicts: EditConflict[] = [],
): Data {
  const relatedFields = (field: string) =>
    related.filter((group) => group.includes(field)).flatMap((group) => group.filter((one) => one !== field))
  /** Names of the fields that the user has changed. */
  const changedByUser = new Set<string>()
  /** Fields with related ones that a colleague has changed and whose new values are kept. */
  const changesByColleague: EditConflict[] = []

  function merge(read: unknown, made: unknown, now: unknown, record: Fields = {}, field = ''): unknown {
    if (isRecord(made) && isRecord(now)) return mergeFields(Object(read) as Fields, made, now)
    return (
      mergeLists(read, made, now) ?? (isUnchanged(read, made) ? now : chosen(read, made, now, record, field))
    )
  }

  function chosen(read: unknown, made: unknown, now: unknown, record: Fields, field: string) {
    if (!isEquivalent(read, now) && !isEquivalent(made, now))
      conflicts.push({ field, record, now, isKept: false })
    return made
  }

  function mergeFields(read: Fields, made: Fields, now: Fields): Fields {
    const fields = [...new Set([...Object.keys(now), ...Object.keys(made)])]
    const isChosen = (field: string) => !isUnchanged(read[field], made[field])
    const merged = fields.map((field) => {
      const group = together.find((one) => one.includes(field))
      const values = [read[field], made[field], now[field]] as const
      const isByUser = (group ?? [field]).some(isChosen)
      if (isChosen(field)) changedByUser.add(field)
      // If both users have changed a list with ids, its rows are merged, so the colleague's new rows are kept, too.
      const isKept = !isByUser || (!group && rowsByKey(now[field], keyOf))
      const isByColleague = () => ![read[field], made[field]].some((one) => hasSameRows(one, now[field]))
      if (relatedFields(field).length && isKept && isByColleague())
        changesByColleague.push({ field, record: now, now: now[field], isKept: true })
      if (!group) return [field, merge(...values, now, field)]
      return [field, isByUser ? chosen(...values, now, field) : now[field]]
    })
    return Object.fromEntries(merged) as Fields
  }

  /** Whether two values are equivalent. Lists only need the same rows, because the fields of their rows are compared separately. */
  function hasSameRows(one: unknown, other: unknown) {
    const [before, current] = [one, other].map((list) => rowsByKey(list, keyOf))
    return before && current
      ? isEquivalent([...before.keys()], [...current.keys()])
      : isEquivalent(one, other)
  }

  function mergeLists(read: unknown, made: unknown, now: unknown): unknown[] | undefined {
    if (!Array.isArray(made)) return
    /** Rows that the user has added. They have no id yet. */
    const added = made.filter((row) => isRecord(row) && !keyOf(row))
    const [before, mine, current] = [read ?? [], made.filter((row) => !added.includes(row)), now].map(
      (list) => rowsByKey(list, keyOf),
    )
    if (!before || !mine || !current) return

    const isRearranged = !isDeepEqual([...before.keys()], [...mine.keys()])
    const keys = new Set([...(isRearranged ? mine.keys() : []), ...current.keys()])
    // Keeps a row unless the user or a colleague has deleted it.
    const stays = (key: string) => !before.has(key) || (mine.has(key) && current.has(key))
    const rows = [...keys]
      .filter(stays)
      .map((key) =>
        mine.has(key) ? merge(before.get(key), mine.get(key), current.get(key)) : current.get(key),
      )
    const since = [...current].filter(([key]) => !before.has(key)).map(([, row]) => row)
    /** Whether a new row is already in the latest list. This happens if the row was saved but the response got lost. */
    const wasAdded = (row: Fields) =>
      since.some((one) =>
        Object.keys(row).every((field) => !normalize(row[field]) || isEquivalent(row[field], one[field])),
      )
    return [...rows, ...added.filter((row) => !wasAdded(row))]
  }

  const merged = merge(original, edited, latest) as Data
  const isRelatedToUsersChange = ({ field }: EditConflict) =>
    relatedFields(field).some((one) => changedByUser.has(one))
  conflicts.push(...changesByColleague.filter(isRelatedToUsersChange))
  return merged
}
