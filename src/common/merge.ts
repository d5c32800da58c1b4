import { isDeepEqual, isRecord } from './json'
import type { Fields } from './json'

export interface MergeRules {
  /** Returns the key that identifies a row in a list. Default: the row's `id`. */
  keyOf?: (row: Fields) => unknown
  /**
   * Groups of fields that belong together, such as type and value. If the user has changed one field of a group, all fields of
   * the group keep the user's values.
   */
  together?: readonly (readonly string[])[]
  /**
   * Groups of fields that depend on each other, such as price and contents. The fields can be in different parts of the record. If
   * the user has changed one field of a group and a colleague another one, both changes are kept, but the user has to confirm them.
   */
  related?: readonly (readonly string[])[]
}

/** A field that a colleague has changed, and whose new value the user has to confirm or overwrite. */
export interface EditConflict {
  field: string
  /** Latest version of the record or list row that contains the field. `now` is the field's value in this version. */
  record: Fields
  now: unknown
  /** Whether the colleague's value is kept. Otherwise, the user's value replaces it. */
  isKept?: true
}

const readId = ({ id }: Fields) => id

/** Converts a value to text for comparisons, because forms turn numbers into texts, and 0 or 1 into booleans. */
function normalize(value: unknown): unknown {
  if (typeof value === 'object') return value ?? ''
  return String(typeof value === 'boolean' ? Number(value) : (value ?? ''))
}

export const isUnchanged = (before: unknown, after: unknown): boolean =>
  isDeepEqual(normalize(before), normalize(after))

/**
 * Returns the rows that are new or whose `field` the user has changed. Forms validate only these rows, so that old data doesn't
 * block saving.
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

function toComparableText(value: unknown): string {
  const text = String(normalize(value)).trim()
  // Long ids stay texts: as numbers they would lose their last digits.
  return text && text.length < 15 && Number.isFinite(Number(text)) ? String(Number(text)) : text
}

/** Matches the query in the URL of a media file or PDF. It is only a signature, so comparisons ignore it. */
const urlSignature =
  /(?<=\.(jpe?g|png|gif|webp|bmp|svg|hei[cf]|avif|tiff?|mp4|m4v|mov|webm|avi|3gp|mp3|m4a|aac|wav|amr|ogg|pdf))\?[^\s"',<>]*/gi

/**
 * Converts a value for comparisons. 0 becomes empty, because many back ends store 0 for an empty field. Signatures are removed
 * from file URLs, because they can change with each request.
 */
const toComparableValue = (value: unknown) =>
  toComparableText(value).replace(/^0$/, '').replace(urlSignature, '')

/**
 * Whether two values have the same meaning. Ignores the order of lists, the format of numbers and fields that only one record
 * has, because back ends can change these.
 */
export function isEquivalent(one: unknown, other: unknown): boolean {
  if (Array.isArray(one) && Array.isArray(other))
    return one.length === other.length && one.every((value) => other.some((now) => isEquivalent(value, now)))
  if (isRecord(one) && isRecord(other))
    return Object.keys(one).every((field) => !(field in other) || isEquivalent(one[field], other[field]))
  return toComparableValue(one) === toComparableValue(other)
}

/** Whether the back end has stored all values that the user has changed. `read` contains the values before the changes. */
function isSavedAs(sent: unknown, now: unknown, read: unknown): boolean {
  if (Array.isArray(sent) && Array.isArray(now)) {
    const before = Array.isArray(read) ? read : []
    return sent.length === now.length && sent.every((value, at) => isSavedAs(value, now[at], before[at]))
  }
  if (isRecord(sent) && isRecord(now)) {
    const before = isRecord(read) ? read : {}
    return Object.keys(sent).every(
      (field) => isUnchanged(before[field], sent[field]) || isSavedAs(sent[field], now[field], before[field]),
    )
  }
  return toComparableText(sent) === toComparableText(now)
}

/**
 * Returns the original record with those of the user's changes that the back end has already stored. Call this after the response
 * to a save got lost. Otherwise, the user's own changes would look like changes by a colleague.
 */
export function lastStateKnownToUser<Data>(
  original: Data,
  sent: Data,
  current: Data,
  { keyOf = readId }: MergeRules = {},
): Data {
  const rowIn = (list: unknown[], row: unknown) =>
    list.find(
      (one) =>
        isRecord(one) &&
        isRecord(row) &&
        keyOf(row) &&
        toComparableText(keyOf(one)) === toComparableText(keyOf(row)),
    )

  function known(read: unknown, sent: unknown, now: unknown): unknown {
    if (isSavedAs(sent, now, read)) return sent
    if (isRecord(read) && isRecord(sent) && isRecord(now)) {
      const fields = Object.keys({ ...read, ...sent })
      return Object.fromEntries(fields.map((field) => [field, known(read[field], sent[field], now[field])]))
    }
    if (!Array.isArray(read) || !Array.isArray(sent) || !Array.isArray(now)) return read
    return read.map((row) => {
      const [mine, current] = [rowIn(sent, row), rowIn(now, row)]
      return mine && current ? known(row, mine, current) : row
    })
  }

  return known(original, sent, current) as Data
}

/**
 * Merges a user's changes into the latest version of a record, which colleagues may have changed meanwhile. `original` is the
 * record before the user's changes, `edited` the record after them. List rows are matched by id.
 * If the user and a colleague have changed the same field, the user's value is kept and the field is added to `conflicts`. A
 * colleague's change to a field that is related to one of the user's changes is also added.
 */
export function mergeChanges<Data>(
  original: Data,
  edited: Data,
  latest: Data,
  rules: MergeRules = {},
  conflicts: EditConflict[] = [],
): Data {
  const { keyOf = readId, together = [], related = [] } = rules
  const isRelated = (field: string) => related.some((group) => group.includes(field))
  /** Names of the fields that the user has changed. */
  const changedByUser = new Set<string>()
  /** Related fields that only a colleague has changed. */
  const changesByColleague: EditConflict[] = []

  function merge(read: unknown, made: unknown, now: unknown, record: Fields = {}, field = ''): unknown {
    if (isRecord(made) && isRecord(now)) return mergeFields(isRecord(read) ? read : {}, made, now)
    return (
      mergeLists(read, made, now) ?? (isUnchanged(read, made) ? now : chosen(read, made, now, record, field))
    )
  }

  function chosen(read: unknown, made: unknown, now: unknown, record: Fields, field: string) {
    if (!isEquivalent(read, now) && !isEquivalent(made, now)) conflicts.push({ field, record, now })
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
      if (!isByUser && isRelated(field) && !hasSameRows(read[field], now[field]))
        changesByColleague.push({ field, record: now, now: now[field], isKept: true })
      if (!group) return [field, merge(...values, now, field)]
      return [field, isByUser ? chosen(...values, now, field) : now[field]]
    })
    return Object.fromEntries(merged) as Fields
  }

  /** Maps the rows of a list by their keys. Returns undefined if the value isn't a list of records with unique keys. */
  function byKey(list: unknown): Map<string, Fields> | undefined {
    if (!Array.isArray(list) || !list.every(isRecord)) return
    const rows = new Map(list.map((row) => [String(keyOf(row) ?? ''), row]))
    return rows.size === list.length && !rows.has('') ? rows : undefined
  }

  /** Whether two values are equivalent. Lists only need the same rows, because the fields of their rows are compared separately. */
  function hasSameRows(read: unknown, now: unknown) {
    const [before, current] = [read, now].map(byKey)
    return before && current ? isEquivalent([...before.keys()], [...current.keys()]) : isEquivalent(read, now)
  }

  function mergeLists(read: unknown, made: unknown, now: unknown): unknown[] | undefined {
    if (!Array.isArray(made)) return
    /** Rows that the user has added. They have no id yet. */
    const added = made.filter((row) => isRecord(row) && !keyOf(row))
    const [before, mine, current] = [read ?? [], made.filter((row) => !added.includes(row)), now].map(byKey)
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
        Object.keys(row).every((field) => !normalize(row[field]) || isUnchanged(one[field], row[field])),
      )
    return [...rows, ...added.filter((row) => !wasAdded(row))]
  }

  const merged = merge(original, edited, latest) as Data
  const isRelatedToUsersChange = ({ field }: EditConflict) =>
    related.some(
      (group) => group.includes(field) && group.some((one) => one !== field && changedByUser.has(one)),
    )
  conflicts.push(...changesByColleague.filter(isRelatedToUsersChange))
  return merged
}
